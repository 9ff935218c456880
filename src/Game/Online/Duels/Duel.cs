namespace BobbleRally;

/// <summary>A round of a duel: driven against the other's recording, or both recordings watched side by side.</summary>
public sealed class Duel(MultiplayerManager.RaceInfo info) : RaceMode
{
    public MultiplayerManager.RaceInfo Info => info;

    /// <summary>The coins that the last run has won.</summary>
    public int Prize { get; private set; }

    public override string? OpponentName => info.AliasName;
    public override bool IsReplay => info.IsReplaying;
    public override bool HasCoins => false;
    public override bool AimsAtOpponent => true;
    public override StageInfo? Stage => Game.SetLibrary.FindStageByName(info.m_track);
    public override bool MayLeaveStart => false;
    public override bool ChargesForRestart => true;
    public override string ScreenBeforeGarage => Game.k_multiplayerScreenName;
    public override Truck.TruckPurchaseLocation GarageName => Truck.TruckPurchaseLocation.MPVehicleScreen;

    /// <summary>Nobody has to drive further than he who stopped short. A wreck may roll past him, but that is for the end to judge.</summary>
    public override bool IsWon => Game.Level is { IsInRace: true, PlayerIsDead: false } level
        && Manager.HasPlayerWonLevel(endResult: false) && (!IsReplay || level.OpponentRaceRecorder.IsFinished);

    public override bool IsLost => IsReplay && !info.HasWonReplay;

    /// <summary>Who has stopped short sees the other one drive past him.</summary>
    public override bool IsOpen =>
        IsReplay && Game.Level is { OpponentRaceRecorder: { IsEnabled: true, IsFinished: false } } level && level.OpponentPosition <= level.PlayerPosition;

    public override bool LeavesTrack => IsReplay || Manager.HasPlayerWonLevel(endResult: true);

    public override string ResultsScreen => LeavesTrack ? Game.k_multiplayerResultsScreenName : Game.k_multiplayerRetryScreenName;

    /// <summary>The run is kept before anything is paid for it. A film pays, too: the other has answered while the player was away.</summary>
    public override void Settle(Level level)
    {
        if (!IsReplay) Manager.BackupChallengeData();
        Prize = Manager.AwardPrize();
    }

    public override string Purpose => BraskCore.LocaliseFormat(info switch
    {
        { IsResponding: true } => "MULTIPLAYER_RACE_MESSAGE",
        { IsReplaying: true } => "MULTIPLAYER_REPLAY_MESSAGE",
        { HasOpponent: true } => "MULTIPLAYER_RECORD_FOR_MESSAGE",
        _ => "MULTIPLAYER_RECORD_MESSAGE",
    }, info.AliasName);

    private static MultiplayerManager Manager => Game.MultiplayerManager;

    /// <summary>Who drives first has nobody to beat.</summary>
    public override ReplayDescription? FindOpponent(StageInfo stage) =>
        info.IsResponding || info.IsReplaying ? NextRecording(stage, ReplayManager.ReplayType.Replay) : null;

    public override int FindPrestige(StageInfo stage, ReplayDescription recording) => info.m_opponentPerformance.m_prestige;

    public override byte[]? TakePlayersRecording(StageInfo stage)
    {
        if (!IsReplay || NextRecording(stage, ReplayManager.ReplayType.Replay, Truck.PlayerType.Player) is not { GhostData: var recording }) return null;
        if (RaceRecorder.ExtractData(recording) == null) return null;
        Game.ReplayManager.ClearChallengeReplays(info.m_track, playerOnly: true);
        return recording;
    }

    public override bool GetReady(Action failed)
    {
        Manager.OnSetupChallengeSuccess += StopListening;
        Manager.OnSetupChallengeFailed += Fail;
        Manager.UpdateChallengeReplays(info.m_track, info.m_challengeId, null, Fail);
        return true;

        void Fail()
        {
            StopListening();
            failed();
        }

        void StopListening()
        {
            Manager.OnSetupChallengeSuccess -= StopListening;
            Manager.OnSetupChallengeFailed -= Fail;
        }
    }

    /// <summary>From the pause: the run is given up.</summary>
    public override void Restart(Action<bool> done) => Manager.RestartLevel(success =>
    {
        if (success) EventRouter.Global.RouteEvent(GameEventCode.Duel_RunEnded, DuelReport.OfRetry(Manager, CauseOfDeath.Restart));
        done(success);
    });

    /// <summary>Back to the garage as long as there is another try. The last one counts as far as it went.</summary>
    public override string Quit()
    {
        Game.ReplayManager.ClearChallengeReplays(info.m_track, playerOnly: false);
        if (Manager.HasRetries) return Game.k_vehicleSelectScreenName;
        if (!IsReplay) Manager.BackupChallengeData();
        return Game.k_multiplayerScreenName;
    }
}
