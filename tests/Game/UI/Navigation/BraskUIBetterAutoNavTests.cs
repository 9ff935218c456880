/*
 * Checks how keys move the focus between buttons that were never linked by hand. NewNav lays the
 * buttons out, and Press taps a key and returns the name of what is selected afterwards, so each
 * check goes on from where the last one left the focus. Tab comes first, to bring the focus to a
 * button. The last test watches only the BraskUIPulseScroller, which turns a held key into pulses.
 */
using System.Numerics;
using Engine;
using static BobbleRally.BraskUIBetterAutoNav;

namespace BobbleRally.Tests;

public sealed class BraskUIBetterAutoNavTests
{
    private static BraskUIBetterAutoNav NewNav(params (string Name, float X, float Y)[] elements) =>
        Interface.New<Canvas>("Canvas").Owner.World.Create("Options", owner =>
        {
            owner.Add<Box>();
            owner.Add<BraskUIPulseScroller>();
            var nav = owner.Add<BraskUIBetterAutoNav>();
            nav.AutoAddSelectables = true;
            nav.LaneSize = new Vector2(100, 60);
            // The order given here is the order in nav.Selectables, which the tests index.
            foreach (var (name, x, y) in elements) Interface.New<Button>(name).In(nav).At(Corner.Middle, x, y, 80, 40);
        }, World.Current.Find<Canvas>()!.Owner).Require<BraskUIBetterAutoNav>();

    private static string? Press(in HeadlessGame game, Key key)
    {
        game.Hold(key);
        game.Release(key);
        game.Run(seconds: 0.1);
        return EventSystem.Current!.Selected?.Name;
    }

    [Fact]
    public void The_focus_moves_to_the_nearest_in_the_lane_and_past_the_hidden()
    {
        using var game = HeadlessGame.Open();
        var nav = NewNav(("Top", 0, 200), ("Middle", 0, 100), ("Low", 0, 0), ("Aside", 50, 100), ("Right", 150, 120));
        Press(game, Key.Tab);
        Assert.Equal("Top", EventSystem.Current!.Selected?.Name);
        Assert.False(EventSystem.Current.SendsNavigation);
        Assert.Equal("Middle", Press(game, Key.Down));
        // Aside at x = 50 is nearer than Right at 150, so it takes two presses. Right is 20 higher
        // than Aside, still within half the lane's height of 30. If the first press misses Aside,
        // the text explains the failure.
        Assert.Equal("Right", Press(game, Key.Right) is "Aside" ? Press(game, Key.Right) : "Aside was passed");
        Assert.Equal("Aside", Press(game, Key.Left));
        Assert.Equal("Aside", Press(game, Key.Up));     // half a lane aside is outside

        nav.Selectables[1].Owner.SetActive(false);
        EventSystem.Current.Select(nav.Selectables[0].Owner);
        Assert.Equal("Low", Press(game, Key.Down));
        nav.IsEnabled = false;
        Assert.True(EventSystem.Current.SendsNavigation);
    }

    [Fact]
    public void Hints_and_history_help_where_no_lane_leads()
    {
        using var game = HeadlessGame.Open();
        // Back is 300 aside and 200 above, outside the lanes in every direction, so only the hint
        // leads there and only the history leads back.
        var nav = NewNav(("Music", 0, 0), ("Back", 300, 200));
        Press(game, Key.Tab);
        var music = nav.Selectables[0];
        var back = nav.Selectables[1];
        nav.AppendHistory(ENavDirection.DOWN, music.Owner, back.Owner);
        music.Owner.Add<BraskUINavHint>().Right = back;
        Assert.Equal("Back", Press(game, Key.Right));
        Assert.Equal("Back", Press(game, Key.Up));
        Assert.Equal("Music", Press(game, Key.Down));
    }

    [Fact]
    public void A_held_direction_repeats_after_a_delay_in_a_pause_too_and_another_starts_afresh()
    {
        using var game = HeadlessGame.Open();
        Press(game, Key.Tab);
        game.World.Time.Scale = 0;
        var scroller = game.World.Create("Scroller").Add<BraskUIPulseScroller>();
        var pulses = new List<int>();
        game.Hold(Key.Up);
        // The third pulse comes at frame 17 + 4 = 21 at the latest, so 24 frames are enough.
        for (int frame = 0; frame < 24; frame++)
        {
            game.World.Frame();
            if (scroller.ScrollUp) pulses.Add(frame);
        }
        Assert.Equal(0, pulses[0]);
        Assert.InRange(pulses[1], 15, 17);      // after half a second
        Assert.InRange(pulses[2] - pulses[1], 2, 4);

        // Up is still held, so the newer key must win, and it must pulse in its first frame
        // without waiting for the delay.
        game.Hold(Key.Left);
        game.World.Frame();
        Assert.True(scroller.ScrollLeft && !scroller.ScrollUp);
    }
}
