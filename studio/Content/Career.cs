using Engine;

namespace BobbleRally.Studio;

/// <summary>
/// One player's life: run after run on the first stage that isn't finished, coins into the cheapest part, premium currency into
/// the next vehicle. Prices and rules are the game's own. How well the player drives is a guess, until there are recorded runs.
/// </summary>
internal sealed class Career
{
    private const int k_mostRuns = 1000;

    // Coins in a whole stage, by the vehicle's place: the later ones go further off the ground.
    private static readonly int[] s_coins = [300, 400, 480, 530, 560];
    private const float k_speed = 11, k_secondsBetweenRuns = 15;

    private readonly Random m_random;
    private readonly float m_talent;
    private float m_seconds;
    private int m_runs;

    private Career(int seed)
    {
        m_random = new Random(seed);
        m_talent = Spread(0.08f);
    }

    /// <summary>By milestone: after which run and how many minutes. Missing when it was never reached.</summary>
    public Dictionary<string, (int Run, float Minutes)> Milestones { get; } = [];

    public static Career Play(int seed)
    {
        using var world = new World(new WorldSetup { Log = (_, _) => { } });
        using var visit = world.Enter();
        GameScenes.AddTo(world);
        world.Scenes.Load(GameScenes.Main);
        world.Frame();
        var career = new Career(seed);
        while (career.m_runs < k_mostRuns && !career.IsOver) career.PlayRun();
        return career;
    }

    private static Truck BestTruck => Game.SetLibrary.GetOwnedTrucks(includeMaxCurrencyTrucks: true)[^1];

    private bool IsOver =>
        Game.SetLibrary.NumItemsOwned == Game.SetLibrary.Trucks.Count && Milestones.ContainsKey("all parts at their last level")
        && Game.SetLibrary.TotalCompletedStages == Game.SetLibrary.Stages.Count;

    private void PlayRun()
    {
        var (truck, stage) = (BestTruck, NextStage());
        float share = Drive(truck, stage);
        Collect(truck, stage, share);
        Shop(truck);
        NoteMilestones(truck);
    }

    private static StageInfo NextStage() =>
        Game.SetLibrary.Stages.FirstOrDefault(stage => !stage.IsCompleted) ?? Game.SetLibrary.Stages[^1];

    /// <summary>How far it goes: practice on the stage helps, and so do the parts. A harder stage asks for more of both.</summary>
    private float Drive(Truck truck, StageInfo stage)
    {
        float practice = 0.3f * (1 - MathF.Exp(-stage.Runs / 8f)), parts = 0.35f * truck.UpgradeRatio + 0.1f * truck.Index;
        float share = 0.45f - 0.04f * stage.LevelIndex + m_talent + practice + parts + Spread(0.2f);
        stage.Runs++;
        return Math.Clamp(share, 0.05f, 1);
    }

    private void Collect(Truck truck, StageInfo stage, float share)
    {
        int distance = (int)(share * stage.Data.Distance);
        float time = stage.Data.Distance / k_speed;
        m_runs++;
        m_seconds += share * time + k_secondsBetweenRuns;
        stage.BestDistance = Math.Max(stage.BestDistance, distance);
        if (share >= 1) stage.BestTime = Math.Min(stage.BestTime, time);
        while (stage.GetNextCheckpointDistance() <= distance) stage.CheckpointPassed();
        truck.AddCurrency((int)(share * s_coins[truck.Index]));
    }

    private static void Shop(Truck truck)
    {
        while (truck.UpgradeComponents.Where(part => !part.IsMaxLevel).MinBy(part => part.CostForNextLevel.Quantity) is { } part
            && part.CheckUpgradeAvailabilty() == UpgradeComponent.UpgradeResult.ReadyToProcess) part.ProcessUpgrade(adWatched: false);
        if (Game.SetLibrary.Trucks.FirstOrDefault(other => !other.IsUnlocked) is not { } next) return;
        if (Array.TrueForAll(truck.UpgradeComponents, part => part.IsMaxLevel)) next.Unlock(sendAnalytics: false);
        else next.Purchase(next.PurchaseCost, Truck.TruckPurchaseLocation.VehicleScreen);
    }

    private void NoteMilestones(Truck truck)
    {
        Note("first upgrade", truck.HasTruckBeenUpgraded || Game.SetLibrary.Trucks[0].HasTruckBeenUpgraded);
        foreach (var stage in Game.SetLibrary.Stages) Note($"{stage.Name} finished", stage.IsCompleted);
        for (int i = 1; i < Game.SetLibrary.Trucks.Count; i++) Note($"vehicle {i + 1}", Game.SetLibrary.Trucks[i].IsUnlocked);
        Note("end of set 1", Game.SetLibrary.Sets[0].Stages.TrueForAll(stage => stage.IsCompleted));
        Note("all parts at their last level", Array.TrueForAll(Game.SetLibrary.Trucks[^1].UpgradeComponents, part => part.IsMaxLevel));
    }

    private void Note(string milestone, bool isReached)
    {
        if (isReached) Milestones.TryAdd(milestone, (m_runs, m_seconds / 60));
    }

    // About normal, with the given deviation.
    private float Spread(float deviation) => (m_random.NextSingle() + m_random.NextSingle() + m_random.NextSingle() - 1.5f) * 2 * deviation;
}
