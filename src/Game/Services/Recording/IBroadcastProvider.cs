namespace BobbleRally;

/// <summary>
/// Films the screen and shows it to others, where a machine has something for it. How each wish ended, it tells <see cref="BraskBroadcast"/>, on
/// the game's thread.
/// </summary>
public interface IBroadcastProvider
{
    /// <summary>Its one bit.</summary>
    BraskBroadcast.EBroadcastProvider Id { get; }

    /// <summary>Off: this machine can't use it, and nobody asks it anything.</summary>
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

    /// <param name="autoStart">As soon as the player has agreed.</param>
    void ShowBroadcastUI(bool autoStart);
    void StartBroadcast();
    void StopBroadcast();
    void PauseBroadcast();
    void ResumeBroadcast();
}
