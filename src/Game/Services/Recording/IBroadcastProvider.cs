namespace BobbleRally;

/// <summary>
/// Records the screen or broadcasts it to others. Reports the result of each command to <see cref="BraskBroadcast"/>, on the game's thread.
/// </summary>
public interface IBroadcastProvider
{
    /// <summary>Exactly one flag.</summary>
    BraskBroadcast.EBroadcastProvider Id { get; }

    /// <summary>False when this machine can't use the provider. It is then ignored.</summary>
    bool IsActive { get; }

    bool IsAvailable { get; }
    bool IsMicrophoneEnabled { get; }
    bool IsRecording { get; }
    bool IsBroadcastingAvailable { get; }
    bool IsBroadcasting { get; }
    bool IsPaused { get; }

    void StartRecording(bool enableMicrophone);
    void StopRecording(bool previewImmediately);
    void DiscardRecording();
    void PreviewRecording();

    /// <param name="autoStart">Starts the broadcast as soon as the player has agreed.</param>
    void ShowBroadcastUI(bool autoStart);
    void StartBroadcast();
    void StopBroadcast();
    void PauseBroadcast();
    void ResumeBroadcast();
}
