using Engine;

namespace BobbleRally;

/// <summary>On the results of a race that was filmed: it can be watched again, until the player goes on.</summary>
internal sealed class RecordingPreview
{
    /// <param name="button">There is nothing to watch where races can't be filmed, so nobody sees it yet.</param>
    public RecordingPreview(Button button)
    {
        Button = button;
        button.Clicked += () => Recorder.PreviewRecording(_ => ShowPreviewRecordingButton(false));
        ShowPreviewRecordingButton(false);
    }

    public Button Button { get; }

    private static RecordingManager Recorder => Game.Player.RecordingManager;

    /// <summary>In the lower left corner, where nothing else stands.</summary>
    public static RecordingPreview InCorner() =>
        new(Kit.IconButton("Preview", Styles.Blue with { Radius = 28, Border = 4, Lip = 8 }, "tv", 62).At(Corner.BottomLeft, 30, 26, 96, 92));

    public void EnablePreviewRecordingButton(bool enable) => Button.IsInteractable = enable;

    public void StopRecording()
    {
        ShowPreviewRecordingButton(false);
        if (Recorder.RecordingEnabled) Recorder.StopRecording(RecordingManager.StopRecordingAction.None, ShowPreviewRecordingButton);
    }

    /// <summary>The next race is filmed only when the player wants it again.</summary>
    public static void DiscardRecording()
    {
        if (!Recorder.RecordingEnabled) return;
        Recorder.DiscardRecording();
        EventRouter.Global.RouteEvent(UIEventCode.ToggleRecordButton);
        Recorder.RecordingEnabled = false;      // the race's display, which listens, may be gone
    }

    /// <summary>After a race that nobody can watch again. Otherwise all that follows would be filmed, too.</summary>
    public static void DropRecording()
    {
        if (!Recorder.RecordingEnabled) return;
        Recorder.StopRecording(RecordingManager.StopRecordingAction.Clear, null);
        Recorder.RecordingEnabled = false;
    }

    private void ShowPreviewRecordingButton(bool show) => Button.Owner.SetActive(show);
}
