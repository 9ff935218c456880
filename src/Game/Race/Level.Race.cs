using Engine;

namespace BobbleRally;

// A race waits at the start, runs from the first press of the gas or brake, and ends at the finish or with the vehicle. A reset begins
// it anew.
public sealed partial class Level
{
    private const float k_notStarted = -1;

    /// <summary>The race's clock. It stands still before the start and after the finish.</summary>
    internal float m_raceTime = k_notStarted;

    /// <summary>A better vehicle has been recommended here, for the fourth or the seventh stage.</summary>
    internal bool m_afterFtue4Tip, m_afterFtue7Tip;

    private (int Distance, float Time)? m_result;

    /// <summary>Where the player's vehicle is, and the ghost's.</summary>
    internal float m_playerPosition, m_opponentPosition;

    /// <summary>A level is there and ready for its race.</summary>
    public static event Action? OnLevelInitiated
    {
        add => World.Current.Own<Listeners>().LevelInitiated += value;
        remove => World.Current.Own<Listeners>().LevelInitiated -= value;
    }

    /// <summary>The stage that it was loaded for.</summary>
    public StageInfo? StageInfo { get; set; }

    public bool IsInitiated { get; private set; }

    /// <summary>The race's display is on the screen.</summary>
    public bool IsInRace { get; set; }

    public override bool HasRaceStarted => m_raceTime >= 0;

    public override bool IsFilm => Game.RaceMode.IsReplay;

    public override bool BurnsFuel => HasRaceStarted && World.Find<Player>() is not { IsUnlimitedFuel: true };

    public override float PlayerPosition => m_playerPosition;

    public override float PlayerHeight => m_truckController?.PlayerHeight ?? 0;

    /// <summary>In whole hundredths of a second, and never below 0. Divided, it is the same number again after it has been saved as a text.</summary>
    public float RaceTime => MathF.Max(0, MathF.Floor(m_raceTime * 100) / 100);

    /// <summary>Where the next reward waits. Out of reach once this run has had one, and in a film.</summary>
    public int NextCheckpointDistance { get; private set; } = int.MaxValue;

    /// <summary>What this run has collected.</summary>
    public int NormalCurrencyCollected { get; set; }
    public int PremiumCurrencyCollected { get; set; }

    /// <summary>How far the player has come, in whole metres, and in what time. Fixed from the end of the run on, wherever the vehicle rolls.</summary>
    public (int Distance, float Time) Result => m_result ?? (PlayerTruck is { TruckController: { } vehicle } ? (int)vehicle.CourseDistance : 0, RaceTime);

    /// <summary>What the run has brought in a race of the player's own, once it is over.</summary>
    public RunResult? Outcome { get; set; }

    public bool PlayerIsDead => m_truckController is { IsDead: true };

    [ForPhones] public bool PlayerIsAtStart =>
        m_truckController.IsAlive() && m_checkPointDistances.Count > 0 && m_truckController.PlayerPosition <= m_checkPointDistances[0];

    public void StartRace()
    {
        m_truckController = Game.Player.Truck?.TruckController;
        StartPlayer();
        m_opponent.Start();
        m_raceTime = 0;
        if (EnvironmentData.Find(World, m_environmentType.Name)?.Call is { } call && World.Audio.Random.Share() < call.Chance)
            EventRouter.Global.RouteEvent(call.Sound);
        m_launcher.Start();
        if (StageInfo is { } stage && !IsFilm)
        {
            stage.Runs++;
            stage.CurrentVehicleRuns++;
        }
        if (Game.SetLibrary.TotalNumRuns > 1) Game.Player.IsFirstTimeUser = false;      // the player has found the way into a race again
        Game.Player.StuntBarFullAtLevelStart = Game.Player.StuntTracker.IsBarFull;
        EventRouter.Global.RouteEvent(GameEventCode.Race_Started);
    }

    /// <summary>Ends the run, however it went, and makes it count. Does so only once.</summary>
    public void FinishRace()
    {
        if (m_result != null) return;
        m_result = Result;
        PlayerRaceRecorder.IsEnabled = false;
        if (World.Find<Player>() is { } player && !IsFilm)
        {
            player.StuntTracker.CurrentChestRaceNum++;
            player.IsAwaitingParts = false;
        }
        Game.RaceMode.Settle(this);
        Prefs.m_blockAutoSave = false;
    }

    /// <summary>Back to the start, with everything on the track as it was.</summary>
    public void Reset()
    {
        if (HasRaceStarted) EventRouter.Global.RouteEvent(GameEventCode.Race_Cleared);
        ResetTrack();
        ArmCheckpoint();
        SetupPlayer();
        OpponentRaceRecorder.IsEnabled = false;
        m_opponent.SetUp(StageInfo);
        m_opponent.Place(k_startX);
        PlacePlayer();
        m_launcher.Rest();
        m_raceTime = k_notStarted;
        m_result = null;
        Outcome = null;
        m_playerHasFinished = m_opponentHasFinished = false;
        NormalCurrencyCollected = PremiumCurrencyCollected = 0;
        Game.Player.StuntTracker.LevelXP = 0;
        EventRouter.Global.RouteEvent(GameEventCode.Level_Reset);
    }

    internal void ResetTrack()
    {
        m_pickups.Restart();
        Track.Reset();
    }

    /// <summary>Back to where the race was chosen.</summary>
    public void Quit()
    {
        EventRouter.Global.RouteEvent(GameEventCode.Level_Quit);
        Game.ScreenManager.SwitchTo(Game.RaceMode.Quit());
        Reset();
    }

    private void Initiate()
    {
        if (StageInfo != null)
        {
            m_opponent.SetUp(StageInfo);
            ArmCheckpoint();
            PlacePlayer();
        }
        IsInitiated = true;
        World.Own<Listeners>().LevelInitiated?.Invoke();
    }

    private void PlacePlayer()
    {
        if (!m_truckController.IsAlive()) return;
        m_truckController.HasFinished = false;
        m_truckController.ResetPosition(k_startX, m_truckController.m_spawnHeight, isReplay: false);
    }

    private void RunClock()
    {
        if (!HasRaceStarted || m_playerHasFinished) return;
        const float Settled = 5;
        float before = m_raceTime;
        m_raceTime += Time.Delta;
        if (before < Settled && m_raceTime >= Settled) EventRouter.Global.RouteEvent(GameEventCode.Race_Settled);
    }

    private void ArmCheckpoint()
    {
        NextCheckpointDistance = IsFilm ? int.MaxValue : StageInfo?.GetNextCheckpointDistance() ?? int.MaxValue;
        MarkCheckpoint();
    }

    private void MarkCheckpoint() => Track.GemGate?.Stand(Track, NextCheckpointDistance);

    private void PayCheckpoint()
    {
        if (StageInfo == null || m_truckController is not { IsRunning: true } truck || !(truck.PlayerPosition > NextCheckpointDistance)) return;
        int reward = StageInfo.CheckpointPassed();
        PremiumCurrencyCollected += reward;
        NextCheckpointDistance = int.MaxValue;
        Track.GemGate?.Greet();
        EventRouter.Global.RouteEvent(UIEventCode.ShowHudMessage, BraskCore.LocaliseFormat("CHECKPOINT_REWARD", reward));
        EventRouter.Global.RouteEvent(AudioEventCode.GiftDiamond);
    }

    private sealed class Listeners
    {
        public Action? LevelInitiated { get; set; }
    }
}
