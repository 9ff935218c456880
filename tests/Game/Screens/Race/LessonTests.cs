using Engine;

namespace BobbleRally.Tests;

public sealed class LessonTests
{
    [Fact]
    public void A_high_jump_teaches_the_flip_until_one_is_done()
    {
        using var game = Races.Open();
        var race = game.Find<UIHudScreen>();
        game.Hold(Key.Right);
        game.Run(0.5);
        Assert.False(race.m_flipFinger.IsThere());
        Throw(game);
        Assert.Equal(("LET GO!", true), (race.m_flipText.Text, game.World.Time.Scale < 1));
        game.Release(Key.Right);
        game.Run(0.2);
        Assert.Equal(("NOW HOLD!", true), (race.m_flipText.Text, game.World.Time.Scale < 1));
        game.Hold(Key.Right);
        game.Run(0.2);
        Assert.Equal((true, 1), (race.m_flipFinger.IsThere(), game.World.Time.Scale));
        EventRouter.Global.RouteEvent(UIEventCode.StuntStart, "StuntBackFlip");
        Assert.False(race.m_flipFinger.IsThere());
        Game.Level!.Reset();
        game.Run(0.5);
        Throw(game);
        Assert.False(race.m_flipFinger.IsThere());
    }

    [Fact]
    public void Time_runs_on_for_who_ignores_the_lesson_or_leaves_in_the_middle_of_it()
    {
        using var game = Races.Open();
        game.Hold(Key.Right);
        game.Run(0.5);
        Throw(game);
        game.Run(2.6);
        Assert.Equal((false, 1), (game.Find<UIHudScreen>().m_flipFinger.IsThere(), game.World.Time.Scale));
        Game.Level!.Reset();
        game.Run(0.5);
        Throw(game);
        Assert.True(game.World.Time.Scale < 1);
        Game.Level!.Quit();
        game.Run(0.5);
        Assert.True(game.World.Time.Scale is 0 or 1);       // it stands still in the garage
    }

    [Fact]
    public void The_next_race_says_once_what_a_new_part_does()
    {
        using var game = Races.Open();
        var news = game.Find<UIHudScreen>().m_partNews;
        Game.Player.Truck!.UpgradeComponents[0].AwardUpgrade(fromAd: false);
        game.Run(0.5);
        Assert.Equal("", news.Headline.Text);
        game.Hold(Key.Right);
        game.Run(0.5);
        Assert.Equal("SPEED 2", news.Headline.Text);
        news.Headline.Text = "";
        Game.Level!.Reset();
        game.Run(0.5);
        Assert.Equal("", news.Headline.Text);
    }

    // High enough for a flip.
    private static void Throw(HeadlessGame game)
    {
        var truck = Game.Player.Truck!.TruckController!;
        truck.ResetPosition(20, 40, isReplay: false);
        truck.RigidBodyNear.Motion = truck.RigidBodyFar.Motion = BodyMotion.Dynamic;
        game.Run(0.3);
    }
}
