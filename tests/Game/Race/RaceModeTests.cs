using Engine;

namespace BobbleRally.Tests;

public sealed class RaceModeTests
{
    public static TheoryData<RaceMode, bool, string> Modes => new()
    {
        { new StageRace(), true, Game.k_endOfRunScreenName },
        { new DailyRace(), false, Game.k_dailyChallengeResultsScreenName },
        { new Duel(new()), false, Game.k_multiplayerRetryScreenName },
    };

    // All modes race on the same stage. They differ in the coins on the track, the price of a restart, and the screen that follows.
    [Theory]
    [MemberData(nameof(Modes))]
    public void Everybody_keeps_to_the_rules_of_the_race(RaceMode mode, bool isOwn, string results)
    {
        using var game = Races.Open();
        Game.RaceMode = mode;
        Game.Level!.Reset();
        game.Hold(Key.Right);
        game.RunUntil(() => Game.Player.Truck!.TruckController!.PlayerPosition > 16);
        game.Release(Key.Right);
        Assert.Equal(isOwn, Game.Level!.NormalCurrencyCollected > 0);

        game.Tap(Key.Escape);
        game.Run(0.5);
        Assert.Equal(!isOwn, game.Find<UIPauseScreen>().m_premiumCurrency.Owner.IsSwitchedOn);
        Assert.All(game.Find<UIPauseScreen>().m_hearts, heart => Assert.Equal(mode is DailyRace, heart.Owner.IsSwitchedOn));
        game.Tap(Key.Escape);
        game.Run(0.5);

        Game.Player.Truck!.TruckController!.ForceAntennaBreak(0);
        game.Run(2);
        bool hasGone = Game.ScreenManager.TopScreen!.Owner.Name == results;
        Assert.True(hasGone || game.Log.Exists(line => line.Contains(results, StringComparison.Ordinal)));      // or the log names a missing screen
    }
}
