using Engine;

namespace BobbleRally;

public sealed partial class UIHudScreen
{
    internal UIRecordButton? m_replayButton;
    internal UIRecordInterface m_recordInterface = null!;

    /// <summary>None where there are no head-to-head races.</summary>
    internal Label? m_multiplayerRunMessageText;

    public bool ShouldShowReplayButton =>
        Recorder is { IsRecordingAvailable: true } or { IsBroadcastingAvailable: true } && !Game.Player.IsChild && Game.SetLibrary.TotalNumRuns > 0;

    private static RecordingManager Recorder => Game.Player.RecordingManager;

    public void ShowReplayButton(bool isShown) => m_replayButton?.Owner.SetActive(isShown);

    public void EnableReplayButton(bool isEnabled) => m_replayButton?.Enable(isEnabled);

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
        if (!isShown) return;
        m_recordInterface.SetRecording(Recorder.RecordingEnabled);
        m_recordInterface.SetMicrophoneEnabled(Recorder is { RecordingEnabled: true, IsMicrophoneEnabled: true });
        m_recordInterface.SetBroadcasting(Recorder.BroadcastingEnabled);
    }

    private void ShowPurpose()
    {
        if (m_multiplayerRunMessageText == null) return;
        m_multiplayerRunMessageText.Owner.SetActive(Game.RaceMode.Purpose != null);
        m_multiplayerRunMessageText.Text = Game.RaceMode.Purpose ?? "";
    }
}
