using System.Numerics;
using Engine;

namespace BobbleRally.Tests;

public sealed class PauseTests
{
    [Theory]
    [InlineData("key")]
    [InlineData("button")]
    [InlineData("back")]
    [InlineData("focus")]
    [InlineData("minimised")]
    [InlineData("gamepad")]
    public void A_race_waits_for_its_player(string reason)
    {
        using var game = Races.Open();
        LoseFocus(game);
        Assert.False(Game.ScreenManager.IsPopupShowing);        // the race hasn't started, so there is nothing to pause
        var gas = reason == "gamepad" ? Key.PadA : Key.Right;
        game.World.Input.FeedGamepads(["A gamepad"]);
        game.Hold(gas);
        game.Run(1);
        game.Release(gas);
        if (reason == "gamepad") game.World.Input.FeedGamepads([]);
        if (reason == "key") game.Tap(Key.P);
        if (reason == "back") game.Tap(Key.Escape);
        if (reason == "button") game.Click(game.World.FindObject("Pause")!);
        if (reason == "focus") LoseFocus(game);
        if (reason == "minimised") Minimise(game.World);
        game.Run(0.5);
        float time = Game.Level!.RaceTime;
        Assert.Equal((nameof(UIPauseScreen), 0), (Game.ScreenManager.TopPopupName, game.World.Time.Scale));
        game.Run(1);
        Assert.Equal(time, Game.Level!.RaceTime);
        game.Tap(reason == "key" ? Key.P : Key.Escape);
        game.Run(0.5);
        Assert.True(Game.Level!.RaceTime > time && !Game.ScreenManager.IsPopupShowing);
    }

    [Fact]
    public void The_race_gives_way_to_the_menu_and_goes_on_only_when_it_is_seen_as_before()
    {
        using var game = Races.Open();
        game.Hold(Key.Right);
        game.Run(2);
        game.Release(Key.Right);
        var before = FromVehicle();
        game.Tap(Key.P);
        game.Run(0.5);
        Assert.Equal(1, Game.ScreenManager.TopScreen!.CanvasGroup!.Retreat);        // or a message would be cut off by the menu
        Assert.True(Vector3.Distance(before, FromVehicle()) > 0.8f);
        game.Tap(Key.P);
        var time = game.World.Time;
        game.RunUntil(() => time.Scale == 1);
        Assert.InRange(Vector3.Distance(before, FromVehicle()), 0, 0.4f);

        static Vector3 FromVehicle() => Game.GameCamera!.Owner.Position - Game.Player.Truck!.TruckController!.SeenBody.Position;
    }

    [Theory]
    [InlineData(Key.P)]
    [InlineData(Key.PadStart)]
    public void A_race_that_hasn_t_begun_can_be_paused_too(Key key)
    {
        using var game = Races.Open();
        game.Tap(key);
        game.Run(0.5);
        Assert.Equal(nameof(UIPauseScreen), Game.ScreenManager.TopPopupName);
        game.Tap(key);
        game.Run(0.5);
        Assert.Equal((false, false, 1), (Game.ScreenManager.IsPopupShowing, Game.Level!.HasRaceStarted, game.World.Time.Scale));
    }

    [Theory]
    [InlineData(Key.Right)]
    [InlineData(Key.PadA)]
    public void The_arrow_of_the_mouse_hides_from_who_drives_without_it_and_comes_back_when_it_moves(Key gas)
    {
        using var game = Races.Open();
        var screen = game.World.Screen;
        game.World.Input.FeedPointer(new(300, 300));
        game.Hold(gas);
        game.Run(0.5);
        Assert.True(screen.ShowsArrow);         // the mouse has just moved
        game.Run(1);
        Assert.False(screen.ShowsArrow);
        game.World.Input.FeedPointer(new(301, 300));
        game.World.Frame();
        Assert.True(screen.ShowsArrow);
        game.Run(1.5);
        game.Tap(Key.P);
        game.Run(1);
        Assert.False(screen.ShowsArrow);
        game.World.Input.FeedPointer(new(300, 300));
        game.Run(3);
        Assert.True(screen.ShowsArrow);         // in menus, the arrow stays
    }

    [Fact]
    public void The_first_key_answers_a_window_that_the_mouse_has_opened()
    {
        using var game = Races.Open();
        game.Hold(Key.Right);
        game.Run(1);
        game.Release(Key.Right);
        game.Click(game.World.FindObject("Pause")!);
        game.Run(0.5);
        game.Tap(Key.Enter);
        Assert.False(Game.ScreenManager.IsPopupShowing);
    }

    // The player still holds the keys for driving when the menu opens. They mustn't move its focus.
    [Fact]
    public void A_held_pedal_chooses_nothing_and_each_way_on_is_taken_once()
    {
        using var game = Races.Open();
        int restarts = 0;
        EventRouter.Global.Subscribe(() => restarts++, GameEventCode.Level_Reset);
        game.Hold(Key.Right);
        game.Run(1);
        game.Tap(Key.P);
        game.Run(1);
        Assert.Equal("Resume", EventSystem.Current!.Selected?.Name);
        game.Release(Key.Right);
        game.Tap(Key.Down);
        Assert.Equal("Restart", EventSystem.Current.Selected?.Name);
        game.Tap(Key.Enter);
        game.Tap(Key.Enter);
        game.Run(0.5);
        Assert.Equal((1, false, 1), (restarts, Game.Level!.HasRaceStarted, game.World.Time.Scale));

        game.Hold(Key.Right);
        game.Run(0.5);
        game.Release(Key.Right);
        game.Tap(Key.Escape);
        game.Run(0.5);
        game.Click(game.World.FindObject("Leave")!);
        game.RunUntil(() => Game.ScreenManager.TopScreen is { HasTransitionedIn: true } screen and not UIHudScreen
            && screen.Owner.Name == Game.ScreenBeforeRace);
        Assert.Equal(2, restarts);
        Game.ScreenManager.SwitchTo(Game.k_hudScreenName);
        game.Run(0.5);
        Assert.Equal(1, game.World.Time.Scale);
    }

    /// <summary>The vehicle is put back to the start when the menu is already open. That must not bring back the sound of the race.</summary>
    [Fact]
    public void Who_leaves_in_the_middle_of_a_long_jump_hears_the_race_no_more()
    {
        using var game = Races.Open();
        var sound = game.World.Audio;
        game.Hold(Key.Right);
        game.Run(1);
        var truck = Game.Player.Truck!.TruckController!;
        game.World.Physics.Gravity = default;
        truck.Owner.Position += new Vector3(0, 20, 0);
        foreach (var body in truck.AllRigidbodies) body.Stop();
        game.RunUntil(() => sound.Snapshot != Game.InGameAudioSnapshot);        // flying has a mix of its own
        game.Release(Key.Right);
        game.Tap(Key.P);
        game.Run(0.5);
        game.Click(game.World.FindObject("Leave")!);
        game.RunUntil(() => Game.ScreenManager.TopScreen is { HasTransitionedIn: true } and not UIHudScreen);
        Assert.NotEqual(Game.InGameAudioSnapshot, sound.Snapshot);
    }

    private static void Minimise(World world)
    {
        world.SetBackground(true);
        world.SetBackground(false);
    }

    private static void LoseFocus(HeadlessGame game)
    {
        game.World.Screen.HasFocus = false;
        game.Run(0.1);
        game.World.Screen.HasFocus = true;
        game.World.Frame();
    }
}
