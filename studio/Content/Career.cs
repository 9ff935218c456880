using Engine;

namespace BobbleRally.Studio;

/// <summary>
/// One player's life: race after race on the first stage that isn't finished, coins into the cheapest part, premium currency into the
/// next vehicle. Races are recorded ones, prices and rules the game's own. How fast people learn to drive is a guess: at first they
/// only hold the gas.
/// </summary>
internal sealed class Career
{
    private const int k_mostRuns = 1000, k_mostHeadStart = 8;
    private const float k_runsToLearn = 15, k_secondsBetweenRuns = 15;

    private readonly RaceLog m_log;
    private readonly Random m_random;
    private readonly int m_headStart;
    private float m_seconds;
    private int m_runs;

    private Career(RaceLog log, int seed)
    {
        (m_log, m_random) = (log, new Random(seed));
        m_headStart = m_random.Next(k_mostHeadStart);
    }

    /// <summary>By milestone: after which race and how many minutes. Missing when it was never reached.</summary>
    public Dictionary<string, (int Run, float Minutes)> Milestones { get; } = [];

    /// <summary>Of a race with the vehicle that was the best then.</summary>
    public Dictionary<string, List<int>> Coins { get; } = [];

    public static Career Play(RaceLog log, int seed)
    {
        using var world = new World(new WorldSetup { Log = (_, _) => { } });
        using var visit = world.Enter();
        GameScenes.AddTo(world);
        world.Scenes.Load(GameScenes.Main);
        world.Frame();
        var career = new Career(log, seed);
        while (career.m_runs < k_mostRuns && !career.IsOver) career.PlayRun();
        return career;
    }

    private static Truck BestTruck => Game.SetLibrary.GetOwnedTrucks(includeMaxCurrencyTrucks: true)[^1];

    /// <summary>Those of the sets in play.</summary>
    private static List<Truck> Trucks => [.. Game.SetLibrary.Sets.Take(Game.SetLibrary.NumberActiveSets).SelectMany(set => set.Trucks)];

    private bool IsOver =>
        Trucks.TrueForAll(truck => truck.IsUnlocked) && Milestones.ContainsKey("all parts at their last level")
        && Game.SetLibrary.TotalCompletedStages == Game.SetLibrary.Stages.Count;

    private float Skill => 1 - 2 * MathF.Exp(-(m_runs + m_headStart) / k_runsToLearn);

    private void PlayRun()
    {
        var (truck, stage) = (BestTruck, NextStage());
        float level = (float)truck.UpgradeComponents.Average(part => part.Level);
        Collect(truck, stage, m_log.Draw(stage.Name, truck.Name, level, Skill, m_random));
        Shop(truck);
        NoteMilestones();
    }

    private static StageInfo NextStage() =>
        Game.SetLibrary.Stages.FirstOrDefault(stage => !stage.IsCompleted) ?? Game.SetLibrary.Stages[^1];

    private void Collect(Truck truck, StageInfo stage, in RaceLog.Result race)
    {
        m_runs++;
        m_seconds += race.Seconds + k_secondsBetweenRuns;
        stage.Runs++;
        if (stage.GetNextCheckpointDistance() <= race.Distance) stage.CheckpointPassed();       // one in each race
        stage.BestDistance = Math.Max(stage.BestDistance, race.Distance);
        if (race.Distance >= stage.Data.Distance) stage.BestTime = Math.Min(stage.BestTime, race.Seconds);
        truck.AddCurrency(race.Coins);
        if (!Coins.TryGetValue(truck.Name, out var coins)) Coins[truck.Name] = coins = [];
        coins.Add(race.Coins);
    }

    private static void Shop(Truck truck)
    {
        while (truck.UpgradeComponents.Where(part => !part.IsMaxLevel).MinBy(part => part.CostForNextLevel.Quantity) is { } part
            && part.CheckUpgradeAvailabilty() == UpgradeComponent.UpgradeResult.ReadyToProcess) part.ProcessUpgrade(adWatched: false);
        if (Trucks.Find(other => !other.IsUnlocked) is not { } next) return;
        if (Array.TrueForAll(truck.UpgradeComponents, part => part.IsMaxLevel)) next.Unlock(sendAnalytics: false);
        else next.Purchase(next.PurchaseCost, Truck.TruckPurchaseLocation.VehicleScreen);
    }

    private void NoteMilestones()
    {
        var (library, trucks) = (Game.SetLibrary, Trucks);
        Note("first upgrade", trucks[0].HasTruckBeenUpgraded);
        Note("fifth upgrade", trucks[0].NumUpgrades >= 9);
        foreach (var stage in library.Stages) Note($"{stage.Name} finished", stage.IsCompleted);
        for (int i = 1; i < trucks.Count; i++) Note($"vehicle {i + 1}", trucks[i].IsUnlocked);
        Note("end of set 1", library.Sets[0].Stages.TrueForAll(stage => stage.IsCompleted));
        Note("all parts at their last level", Array.TrueForAll(trucks[^1].UpgradeComponents, part => part.IsMaxLevel));
    }

    private void Note(string milestone, bool isReached)
    {
        if (isReached) Milestones.TryAdd(milestone, (m_runs, m_seconds / 60));
    }
}
