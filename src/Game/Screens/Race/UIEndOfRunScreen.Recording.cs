using Engine;

namespace BobbleRally;

// A race that was filmed can be watched again, until the player goes on.
public sealed partial class UIEndOfRunScreen
{
    /// <summary>There is nothing to watch where races can't be filmed.</summary>
    internal Button? m_previewRecordingButton;

    private static RecordingManager Recorder => Game.Player.RecordingManager;

    public void ShowPreviewRecordingButton(bool isShown)
    {
        if (m_previewRecordingButton == null) return;
        m_previewRecordingButton.Owner.SetActive(isShown);
        if (isShown) m_previewRecordingButton.IsInteractable = true;
    }

    /// <summary>What could be filmed can be seen.</summary>
    public void OnRecordingStopped(bool successful) => ShowPreviewRecordingButton(successful);

    internal void OnPreviewClicked() => Recorder.PreviewRecording(_ => ShowPreviewRecordingButton(false));

    private void StopRecording()
    {
        ShowPreviewRecordingButton(false);
        if (Recorder.RecordingEnabled) Recorder.StopRecording(RecordingManager.StopRecordingAction.None, OnRecordingStopped);
    }

    private void DiscardRecording()
    {
        if (!Recorder.RecordingEnabled) return;
        Recorder.DiscardRecording();
        EventRouter.Global.RouteEvent(UIEventCode.ToggleRecordButton);
    }
}
