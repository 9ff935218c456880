using Engine;

namespace BobbleRally.Tests;

public sealed class LessonTests
{
    [Fact]
    public void The_second_race_teaches_the_flip_until_one_is_done()
    {
        using var game = Races.Open();
        var race = game.Find<UIHudScreen>();
        Assert.False(race.m_flipHint.IsThere());        // the first race has the pedals to learn
        game.Hold(Key.Right);
        game.Run(0.5);
        Game.Level!.Reset();
        game.Run(0.5);
        Assert.True(race.m_flipHint.IsThere());
        Assert.Contains("(right arrow key)", race.m_flipText.Text);
        EventRouter.Global.RouteEvent(UIEventCode.StuntStart, "StuntWheelie");
        Assert.True(race.m_flipHint.IsThere());
        EventRouter.Global.RouteEvent(UIEventCode.StuntStart, "StuntBackFlip");
        Assert.False(race.m_flipHint.IsThere());
        Game.Level!.Reset();
        game.Run(0.5);
        Assert.False(race.m_flipHint.IsThere());
    }

    [Fact]
    public void The_next_race_says_once_what_a_new_part_does()
    {
        using var game = Races.Open();
        var news = game.Find<UIHudScreen>().m_partNews;
        EventRouter.Global.RouteEvent(GameEventCode.Vehicle_PartUpgraded, new PartUpgrade("Vossik", UpgradeLibrary.UpgradePart.Engine, 2, FromAd: false));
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
}
