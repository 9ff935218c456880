using Engine;

namespace BobbleRally;

/// <summary>Films races for the player to show. This machine can't, so every wish is refused at once.</summary>
public sealed class RecordingManager : Component
{
    public enum StopRecordingAction { None, Preview, Clear }

    public bool IsRecordingAvailable => false;
    public bool IsBroadcastingAvailable => false;
    public bool IsBroadcasting => false;
    public bool IsMicrophoneEnabled => false;

    /// <summary>The player wants races filmed. Not saved.</summary>
    public bool RecordingEnabled { get; set; }
    public bool BroadcastingEnabled { get; set; }

    /// <summary>The callback hears whether it runs. So does the answer.</summary>
    public bool StartRecording(Action<bool>? onStart) => Refuse(onStart);

    public bool StopRecording(StopRecordingAction action, Action<bool>? onStop) => Refuse(onStop);

    public bool StartBroadcast(Action<bool>? onStart) => Refuse(onStart);

    public bool StopBroadcasting(Action<bool>? onStop) => Refuse(onStop);

    /// <summary>Of the last film.</summary>
    public void PreviewRecording(Action<bool>? onShown) => Refuse(onShown);

    public void DiscardRecording() { }

    private static bool Refuse(Action<bool>? answer)
    {
        answer?.Invoke(false);
        return false;
    }
}
