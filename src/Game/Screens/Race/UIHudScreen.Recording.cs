/*
 * Ties the race screen to the recorder: a button that toggles recording, and a panel that shows
 * its state. Recorder events and the screen's own transitions lead to UpdateRecordingState, which
 * reads everything afresh from the player's RecordingManager, so no copy of that state is kept
 * here.
 */
namespace BobbleRally;

public sealed partial class UIHudScreen
{
    /// <summary>
    /// The pattern takes in both sides of "or" before &amp;&amp; applies, so the child and run
    /// conditions hold for broadcasting too. Without a recorder it is false.
    /// </summary>
    public bool ShouldShowReplayButton =>
        Recorder is { IsRecordingAvailable: true } or { IsBroadcastingAvailable: true } && !Game.Player.IsChild && Game.SetLibrary.TotalNumRuns > 0;

    private static RecordingManager Recorder => Game.Player.RecordingManager;

    public void ShowReplayButton(bool isShown) => m_replayButton?.Owner.SetActive(isShown);

    public void EnableReplayButton(bool isEnabled) => m_replayButton?.Enable(isEnabled);

    /// <summary>The recorder may answer late, or refuse.</summary>
    private void ListenToRecorder()
    {
        var broadcast = BraskBroadcast.Get;
        broadcast.OnRecordingStarted += OnRecordingUpdated;
        broadcast.OnRecordingStopped += OnRecordingUpdated;
        broadcast.OnBroadcastStarted += OnRecordingUpdated;
        broadcast.OnBroadcastStopped += OnRecordingUpdated;
    }

    private void OnRecordingUpdated(bool success, BraskBroadcast.RecordError error)
    {
        // Success and error can be ignored, as the recorder's actual state is read again.
        if (!IsIdle) UpdateRecordingState(true);
    }

    private void OnToggleReplayButton() => m_replayButton?.OnToggle();

    private void StopRecording()
    {
        if (Recorder.RecordingEnabled) OnToggleReplayButton();
        ShowReplayButton(false);
    }

    private void UpdateRecordingState(bool isShown)
    {
        isShown &= ShouldShowReplayButton;
        m_recordInterface.Owner.SetActive(isShown);
        // Past this point Recorder can't be null, because ShouldShowReplayButton was true.
        if (!isShown) return;
        m_recordInterface.SetRecording(Recorder.RecordingEnabled);
        m_recordInterface.SetMicrophoneEnabled(Recorder is { RecordingEnabled: true, IsMicrophoneEnabled: true });
        m_recordInterface.SetBroadcasting(Recorder.BroadcastingEnabled);
    }
}
