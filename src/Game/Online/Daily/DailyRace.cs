namespace BobbleRally;

/// <summary>The race of the day: everybody drives the same vehicle with the same parts, against the same rival, and each try takes a life.</summary>
public sealed class DailyRace : RaceMode
{
    public override bool NamesOpponent => false;
    public override bool HasCoins => false;
    public override bool LendsVehicle => true;
    public override bool MatchesOpponent => true;
    public override bool AimsAtOpponent => true;
    public override bool MayLeaveStart => false;
    public override bool ChargesForRestart => true;
    public override bool TakesHearts => true;
    public override bool CanRestart => Manager.HasLives;

    /// <summary>A win is told to the service later.</summary>
    public override void Settle(Level level)
    {
        if (Manager.HasPlayerWonLevel) Manager.NeedsProgressing = true;
    }

    public override string ResultsScreen => Game.k_dailyChallengeResultsScreenName;
    public override string ScreenBeforeGarage => Game.k_dailyChallengeScreenName;

    private static DailyChallengeManager Manager => Game.DailyChallengeManager;

    public override int? LevelOfPart(string vehicle, UpgradeLibrary.UpgradePart part) => Manager.GetUpgradeLevel(vehicle, part);

    public override ReplayDescription? FindOpponent(StageInfo stage) => NextRecording(stage, ReplayManager.ReplayType.DailyChallenge);

    public override void Restart(Action<bool> done) => Manager.RestartLevel(done);

    /// <summary>A player who takes new lives begins anew at once. Until then the race stands still.</summary>
    public override void OfferRestart(Action<bool> done)
    {
        if (!DailyChallengeManager.OfferLives(() => Manager.AwaitRestart(done), () => done(false), "INVITE_CANCEL")) done(false);
    }

    public override string Quit() => Game.k_dailyChallengeScreenName;
}
