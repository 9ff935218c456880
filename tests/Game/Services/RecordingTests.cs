/*
 * Checks the RecordingManager and the buttons and lamps around it against a scripted Camera
 * instead of a real recorder. Each test puts a Camera into the world's Providers while it is
 * prepared, then makes a wish and looks at the answers. Camera reports back through BraskBroadcast
 * within the same call, so frames run only where popups or screens need them.
 */
using Engine;
using static BobbleRally.BraskBroadcast;

namespace BobbleRally.Tests;

public sealed class RecordingTests
{
    [Fact]
    public void A_machine_without_a_camera_refuses_every_wish_at_once()
    {
        // The camera is still available and has a microphone; only IsActive is false, and that
        // alone must be enough for a refusal.
        using var game = HeadlessGame.Open(prepare: world => world.Own<Providers>().Use<IBroadcastProvider>(new Camera { IsActive = false }));
        var recorder = Game.Player.RecordingManager;
        var answers = new List<bool>();
        Assert.False(recorder.IsRecordingAvailable || recorder.IsBroadcastingAvailable || recorder.IsMicrophoneEnabled);
        // StartRecording returns false, so the second call runs too. Each must also answer its
        // callback, which gives the two entries below.
        Assert.False(recorder.StartRecording(answers.Add) || recorder.StartBroadcast(answers.Add));
        Assert.Equal([false, false], answers);
    }

    [Theory]
    [InlineData(RecordError.None, "")]
    [InlineData(RecordError.UserDeclined, "")]
    [InlineData(RecordError.InsufficientStorage, "That didn't work: there is no room left for a film.")]
    public void A_film_starts_or_the_player_reads_why_not(RecordError error, string explanation)
    {
        var camera = new Camera { Error = error };
        using var game = HeadlessGame.Open(GameScenes.First, prepare: world => world.Own<Providers>().Use<IBroadcastProvider>(camera));
        game.Run(2);
        var recorder = Game.Player.RecordingManager;
        var answers = new List<bool>();
        // True means only that the wish was accepted. Whether filming has begun comes through the
        // callback, which is false for both errors.
        Assert.True(recorder.StartRecording(answers.Add));
        game.Run(1);
        // A player who declined knows why there is no film, so only the lack of storage is
        // explained. Without a popup the text counts as empty.
        Assert.Equal(explanation, game.World.Find<UIConfirmationPopup>()?.BodyText?.Text ?? "");
        if (explanation != "") game.Tap(Key.Enter);
        game.Run(1);
        Assert.Equal([error == RecordError.None], answers);
        if (error != RecordError.None) return;
        Assert.True(recorder.StopRecording(RecordingManager.StopRecordingAction.None, answers.Add) && recorder.IsRecordingPreviewAvailable);
        recorder.PreviewRecording(answers.Add);
        // One yes each for the start, the stop and the preview.
        Assert.Equal([true, true, true], answers);
        // A film can be previewed once; after that the offer is gone.
        Assert.False(recorder.IsRecordingPreviewAvailable);
    }

    [Fact]
    public void The_lamps_of_the_race_follow_the_recorder()
    {
        using var game = Races.Open(world => world.Own<Providers>().Use<IBroadcastProvider>(new Camera()));
        Game.Player.IsChild = false;
        Game.SetLibrary.Stages[0].Runs = 1;
        EventRouter.Global.RouteEvent(UIEventCode.ToggleRecordButton);
        var lamps = game.World.Find<UIRecordInterface>()!;
        // Camera reports its microphone as enabled at all times, so this lamp must depend on the
        // recording too. Otherwise it would stay lit after the second press.
        Assert.True(lamps.m_recordImageOn.Owner.IsActive && lamps.m_microphoneImageOn.Owner.IsActive);
        EventRouter.Global.RouteEvent(UIEventCode.ToggleRecordButton);
        Assert.False(lamps.m_recordImageOn.Owner.IsActive || lamps.m_microphoneImageOn.Owner.IsActive);
    }

    /// <summary>The system ends broadcasts when the game goes into the background.</summary>
    [Theory]
    [InlineData("at the start", 1)]
    [InlineData("in the race", 0)]
    [InlineData("without a broadcast", 0)]
    public void Back_at_the_game_the_button_hears_that_the_broadcast_is_over(string place, int expected)
    {
        using var game = HeadlessGame.Open(prepare: world => world.Own<Providers>().Use<IBroadcastProvider>(new Camera { IsBroadcastingAvailable = true }));
        game.LetPlayerIn();
        game.Run(1);
        int toggled = 0;
        using var listener = EventRouter.Global.Subscribe((_, _) => toggled++, UIEventCode.ToggleBroadcastButton);
        Game.Player.RecordingManager.BroadcastingEnabled = place != "without a broadcast";
        if (place == "in the race") Game.Level!.StartRace();
        game.World.SetBackground(true);
        // Nothing may be toggled on the way into the background; the comparison with the provider
        // belongs to the return.
        Assert.Equal(0, toggled);
        game.World.SetBackground(false);
        Assert.Equal(expected, toggled);
    }

    internal sealed class Camera : IBroadcastProvider
    {
        public RecordError Error { get; init; }
        public EBroadcastProvider Id => EBroadcastProvider.k_eReplayKit;
        public bool IsActive { get; init; } = true;
        public bool IsAvailable => true;
        public bool IsMicrophoneEnabled => true;
        public bool IsRecording { get; private set; }
        public bool IsBroadcastingAvailable { get; init; }
        public bool IsBroadcasting => false;
        public bool IsPaused => false;

        public void StartRecording(bool enableMicrophone)
        {
            // An error leaves IsRecording false, and both are told together before the call
            // returns.
            IsRecording = Error == RecordError.None;
            BraskBroadcast.Get.TellRecordingStarted(IsRecording, Error);
        }

        public void StopRecording(bool previewImmediately)
        {
            IsRecording = false;
            // Stopping succeeds whatever Error says: it concerns only the start.
            BraskBroadcast.Get.TellRecordingStopped(true, RecordError.None);
        }

        public void DiscardRecording() { }
        public void PreviewRecording() => BraskBroadcast.Get.TellPreviewShown(true);
        public void ShowBroadcastUI(bool autoStart) { }
        public void StartBroadcast() { }
        public void StopBroadcast() { }
        public void PauseBroadcast() { }
        public void ResumeBroadcast() { }
    }
}
