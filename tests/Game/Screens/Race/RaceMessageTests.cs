using Engine;

namespace BobbleRally.Tests;

public sealed class RaceMessageTests
{
    [Fact]
    public void Messages_take_turns_and_none_is_lost()
    {
        using var game = Races.Open();
        var race = game.Find<UIHudScreen>();
        game.Hold(Key.Right);
        game.Run(0.5);      // who stays at the start is shown the gas
        game.Release(Key.Right);
        EventRouter.Global.RouteEvent(UIEventCode.ShowHudMessage, "News");
        EventRouter.Global.RouteEvent(UIEventCode.StuntAirStart);
        EventRouter.Global.RouteEvent(UIEventCode.PickupCollected,
            new UIPickupObject.PickupData(UIPickupObject.PickupType.Coin) { TruckType = "Micro", Amount = 5 });
        var shown = new List<string>();
        for (int frame = 0; frame < 150; frame++)
        {
            game.Run(World.FrameSeconds);
            string text = string.Join(" + ", Shown(race));
            if (text != "" && (shown is [] || shown[^1] != text)) shown.Add(text);
        }
        Assert.Equal(["News", "StuntAir", "+5"], shown);
    }

    /// <summary>Other news comes first. The vehicle may have landed by then.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_jump_is_praised_only_while_it_lasts(bool hasLanded)
    {
        using var game = Races.Open();
        var race = game.Find<UIHudScreen>();
        game.Tap(Key.Right);
        race.m_hudMessage.Switch(true);
        EventRouter.Global.RouteEvent(UIEventCode.StuntAirStart);
        game.Run(1);
        if (hasLanded) EventRouter.Global.RouteEvent(UIEventCode.StuntAirEnd);
        race.m_hudMessage.Switch(false);
        game.Run(0.5);
        Assert.Equal(hasLanded ? [] : ["StuntAir"], Shown(race));
        EventRouter.Global.RouteEvent(UIEventCode.StuntAirEnd);
        game.Run(0.2);
        Assert.Empty(Shown(race));
    }

    private static IEnumerable<string> Shown(UIHudScreen race)
    {
        if (race.m_hudMessage.IsThere()) yield return race.m_hudMessageText.Text;
        foreach (var stunt in race.m_stuntsParent.Owner.Children)
            if (stunt.Require<Group>().Alpha > 0) yield return stunt.Name;
        if (race.m_sumFigure.IsThere()) yield return race.m_sumText.Text;
    }
}
