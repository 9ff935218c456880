namespace BobbleRally;

/// <summary>A round of a head-to-head challenge: driven against the other's recording, or both recordings watched side by side.</summary>
public sealed class Duel : RaceMode
{
    public override string? OpponentName => Manager.AliasName;
    public override bool IsReplay => Manager.IsReplaying;
    public override bool HasCoins => false;
    public override StageInfo? Stage => Game.SetLibrary.FindStageByName(Manager.Track);
    public override bool HasPauseKey => false;
    public override bool MayLeaveStart => false;
    public override bool ChargesForRestart => true;
    public override bool IsWon => Manager.HasPlayerWonLevel(endResult: false);
    public override string ScreenBeforeGarage => Game.k_multiplayerScreenName;
    public override Truck.TruckPurchaseLocation GarageName => Truck.TruckPurchaseLocation.MPVehicleScreen;

    public override string ResultsScreen => IsReplay || Manager.HasPlayerWonLevel(endResult: true)
        ? Game.k_multiplayerResultsScreenName
        : Game.k_multiplayerRetryScreenName;

    public override string Purpose => BraskCore.LocaliseFormat(Manager switch
    {
        { State: MultiplayerManager.ChallengeState.Respond } => "MULTIPLAYER_RACE_MESSAGE",
        { State: MultiplayerManager.ChallengeState.Replay } => "MULTIPLAYER_REPLAY_MESSAGE",
        { HasOpponent: true } => "MULTIPLAYER_RECORD_FOR_MESSAGE",
        _ => "MULTIPLAYER_RECORD_MESSAGE",
    }, Manager.AliasName);

    private static MultiplayerManager Manager => Game.MultiplayerManager!;

    public override ReplayDescription? FindOpponent(StageInfo stage) => NextRecording(stage, ReplayManager.ReplayType.Replay);

    public override byte[]? TakePlayersRecording(StageInfo stage)
    {
        var own = NextRecording(stage, ReplayManager.ReplayType.Replay, Truck.PlayerType.Player);
        if (own is not { GhostData: var recording } || RaceRecorder.ExtractData(recording) == null) return null;
        Game.ReplayManager.ClearChallengeReplays(Manager.Track, playerOnly: true);
        return recording;
    }

    public override void Restart(Action<bool> done) => RestartRequest.Send(Manager, done);

    public override string Quit()
    {
        Game.ReplayManager.ClearChallengeReplays(Manager.Track, playerOnly: false);
        return Manager.NumRetries > 0 ? Game.k_vehicleSelectScreenName : Game.k_multiplayerScreenName;
    }
}
