namespace BobbleRally;

/// <summary>The player's own race on a stage: for coins, stars and the best time.</summary>
public sealed class StageRace : RaceMode
{
    /// <summary>After the purchase of a part, the ghost is the player's own run without it: it shows what the part brings.</summary>
    public override ReplayDescription? FindOpponent(StageInfo stage) =>
        (HasNewPart ? Game.ReplayManager.GetBestLocalReplay(stage.Name) : null) ?? base.FindOpponent(stage);

    public override bool HasLessons => true;

    public override void Settle(Level level)
    {
        if (level.StageInfo is { } stage && Game.Player.Truck is { } truck) level.Outcome = RunResult.Enter(level, stage, truck);
    }

    public override string ResultsScreen => Game.k_endOfRunScreenName;

    public override string ScreenBeforeGarage => Game.k_mapScreenName;

    /// <summary>At once, as often as the player likes.</summary>
    public override void Restart(Action<bool> done)
    {
        done(true);
        EventRouter.Global.RouteEvent(GameEventCode.Race_Ended, CauseOfDeath.Restart);
        Game.Level?.Reset();
    }

    public override string Quit() => Game.ScreenBeforeRace;

    private static bool HasNewPart => Game.Player.Truck is { } truck && Array.Exists(truck.UpgradeComponents, static part => part.IsUntried);
}
