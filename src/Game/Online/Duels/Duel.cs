namespace BobbleRally;

/// <summary>A round of a duel. The player drives alone or against the opponent's recording, or watches both recordings side by side.</summary>
public sealed class Duel(MultiplayerManager.RaceInfo info) : RaceMode
{
    public MultiplayerManager.RaceInfo Info => info;

    /// <summary>The coins won in the last run.</summary>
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

    /// <summary>
    /// The player wins on passing the point where the opponent's run ended. A wreck that rolls past it is judged only when the run is over.
    /// </summary>
    public override bool IsWon => Game.Level is { IsInRace: true, PlayerIsDead: false } level
        && Manager.HasPlayerWonLevel(endResult: false) && (!IsReplay || level.OpponentRaceRecorder.IsFinished);

    public override bool IsLost => IsReplay && !info.HasWonReplay;

    /// <summary>The player's recorded run is over, but the opponent's still has to drive past it.</summary>
    public override bool IsOpen =>
        IsReplay && Game.Level is { OpponentRaceRecorder: { IsEnabled: true, IsFinished: false } } level && level.OpponentPosition <= level.PlayerPosition;

    public override bool LeavesTrack => IsReplay || Manager.HasPlayerWonLevel(endResult: true);

    public override string ResultsScreen => LeavesTrack ? Game.k_multiplayerResultsScreenName : Game.k_multiplayerRetryScreenName;

    /// <summary>
    /// Saves the run first, so that it can't be lost after the prize has been paid. Watching a round can also bring a prize, as the opponent has
    /// answered while the player was away.
    /// </summary>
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

    /// <summary>The player who drives first in a round has no opponent yet.</summary>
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

    /// <summary>Called from the pause menu: the player gives up the run.</summary>
    public override void Restart(Action<bool> done) => Manager.RestartLevel(success =>
    {
        if (success) EventRouter.Global.RouteEvent(GameEventCode.Duel_RunEnded, DuelReport.OfRetry(Manager, CauseOfDeath.Restart));
        done(success);
    });

    /// <summary>Goes back to the garage if the player has another try. Otherwise the run counts as far as it went.</summary>
    public override string Quit()
    {
        Game.ReplayManager.ClearChallengeReplays(info.m_track, playerOnly: false);
        if (Manager.HasRetries) return Game.k_vehicleSelectScreenName;
        if (!IsReplay) Manager.BackupChallengeData();
        return Game.k_multiplayerScreenName;
    }
}
