using Engine;

namespace BobbleRally;

/// <summary>A button on the results for watching a recorded race again. The recording is deleted when the player goes on.</summary>
internal sealed class RecordingPreview
{
    /// <param name="button">Hidden at first, as most machines can't record.</param>
    public RecordingPreview(Button button)
    {
        Button = button;
        button.Clicked += () => Recorder.PreviewRecording(_ => ShowPreviewRecordingButton(false));
        ShowPreviewRecordingButton(false);
    }

    public Button Button { get; }

    private static RecordingManager Recorder => Game.Player.RecordingManager;

    /// <summary>In the lower left corner, which is free.</summary>
    public static RecordingPreview InCorner() =>
        new(Kit.IconButton("Preview", Styles.Blue with { Radius = 28, Border = 4, Lip = 8 }, "tv", 62).At(Corner.BottomLeft, 30, 26, 96, 92));

    public void EnablePreviewRecordingButton(bool enable) => Button.IsInteractable = enable;

    public void StopRecording()
    {
        ShowPreviewRecordingButton(false);
        if (Recorder.RecordingEnabled) Recorder.StopRecording(RecordingManager.StopRecordingAction.None, ShowPreviewRecordingButton);
    }

    /// <summary>Deletes the recording. The next race is recorded only if the player asks for it again.</summary>
    public static void DiscardRecording()
    {
        if (!Recorder.RecordingEnabled) return;
        Recorder.DiscardRecording();
        EventRouter.Global.RouteEvent(UIEventCode.ToggleRecordButton);
        Recorder.RecordingEnabled = false;      // the display of the race, which would react to this, may be gone
    }

    /// <summary>Deletes the recording after a race that can't be watched again. Otherwise, the screens that follow would be recorded, too.</summary>
    public static void DropRecording()
    {
        if (!Recorder.RecordingEnabled) return;
        Recorder.StopRecording(RecordingManager.StopRecordingAction.Clear, null);
        Recorder.RecordingEnabled = false;
    }

    private void ShowPreviewRecordingButton(bool show) => Button.Owner.SetActive(show);
}
