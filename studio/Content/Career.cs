using Engine;

namespace BobbleRally.Studio;

/// <summary>
/// One player's life: race after race on the newest stage that isn't finished, now and then for a star on an older one; coins into the
/// cheapest part, premium currency into the next vehicle. Races are recorded ones, prices and rules the game's own. How fast people
/// learn to drive, and how well in the end, is a guess: at first all of them only hold the gas, and few become excellent. Each day
/// has ten races, two gifts and a chest; the race of the day and duels would only help.
/// </summary>
internal sealed class Career
{
    private const int k_mostRuns = 1000, k_mostHeadStart = 8, k_stars = 3;
    private const float k_runsToLearn = 15, k_secondsBetweenRuns = 15;
    private const float k_visitsForStars = 0.15f;
    private const int k_runsInDay = 10, k_giftsInDay = 2;
    private const float k_leastSkill = 0.3f, k_mostSkill = 1;

    private readonly RaceLog m_log;
    private readonly Random m_random;
    private readonly int m_headStart;
    private readonly float m_bestSkill;
    private float m_seconds;
    private int m_runs, m_lastNews;

    private Career(RaceLog log, int seed)
    {
        (m_log, m_random) = (log, new Random(seed));
        m_headStart = m_random.Next(k_mostHeadStart);
        m_bestSkill = float.Lerp(k_leastSkill, k_mostSkill, m_random.NextSingle());
    }

    /// <summary>By milestone: after which race and how many minutes. Missing when it was never reached.</summary>
    public Dictionary<string, (int Run, float Minutes)> Milestones { get; } = [];

    /// <summary>Of a race with the vehicle that was the best then.</summary>
    public Dictionary<string, List<int>> Coins { get; } = [];

    /// <summary>The most races one after the other without a part, a star, a finished stage, a vehicle or a set, and with which of them that began.</summary>
    public (int Runs, int After, string Where) LongestWithoutNews { get; private set; }

    /// <summary>Races on each stage until it was finished.</summary>
    public Dictionary<string, int> Tries { get; } = [];

    public static Career Play(RaceLog log, int seed)
    {
        using var world = new World(new WorldSetup { Log = (_, _) => { } });
        using var visit = world.Enter();
        GameScenes.AddTo(world);
        world.Scenes.Load(GameScenes.Main);
        world.Frame();
        foreach (var stage in Game.SetLibrary.Stages) log.DemandRacesOn(stage.Data);
        var career = new Career(log, seed);
        while (career.m_runs < k_mostRuns && !IsOver) career.PlayRun();
        return career;
    }

    private static IEnumerable<SetLibrary.Set> Sets => Game.SetLibrary.Sets.Take(Game.SetLibrary.NumberActiveSets);

    private static List<Truck> Trucks => [.. Sets.SelectMany(set => set.Trucks)];

    private static bool IsOver => Trucks.TrueForAll(truck => truck.IsUnlocked) && Game.SetLibrary.TotalCompletedStages == Game.SetLibrary.Stages.Count;

    private float Skill => MathF.Min(m_bestSkill, 1 - 2 * MathF.Exp(-(m_runs + m_headStart) / k_runsToLearn));

    /// <summary>All that a player may be glad of. It only grows.</summary>
    private static int Belongings => Game.SetLibrary.PlayerStarCount + Game.SetLibrary.TotalCompletedStages + Sets.Count(set => !set.IsLocked)
        + Trucks.Where(truck => truck.IsUnlocked).Sum(truck => 1 + truck.UpgradeComponents.Sum(part => part.Level));

    private void PlayRun()
    {
        int before = Belongings;
        Game.SetLibrary.FindNewSet()?.CheckUnlock();
        var stage = NextStage();
        var truck = VehicleFor(stage);
        float level = (float)truck.UpgradeComponents.Average(part => part.Level);
        Collect(truck, stage, m_log.Draw(stage.Name, truck.Name, level, Skill, m_random));
        if (m_runs % k_runsInDay == 0) OpenPrizes();
        Shop(truck);
        NoteMilestones();
        if (Belongings > before) m_lastNews = m_runs;
        else if (m_runs - m_lastNews > LongestWithoutNews.Runs) LongestWithoutNews = (m_runs - m_lastNews, m_lastNews, $"{truck.Name} on {stage.Name}");
    }

    /// <summary>
    /// Whatever is newest. Without anything new, or now and then for who is stuck, one where a star is missing: where the coins still buy parts, if
    /// there is such a one.
    /// </summary>
    private StageInfo NextStage()
    {
        var open = Game.SetLibrary.Stages.Where(stage => stage.IsOpen).ToList();
        bool wantsStars = m_random.NextSingle() < k_visitsForStars;
        return open.FindLast(stage => !stage.IsCompleted && !wantsStars)
            ?? open.MinBy(stage => (stage.NumStars == k_stars, !HasPartsToBuy(VehicleFor(stage)), m_random.NextSingle()))!;
    }

    private static Truck VehicleFor(StageInfo stage) => Game.SetLibrary.FindSetForStage(stage)!.Trucks.FindLast(truck => truck.IsUnlocked)!;

    private static bool HasPartsToBuy(Truck truck) => !Array.TrueForAll(truck.UpgradeComponents, part => part.IsMaxLevel);

    private void OpenPrizes()
    {
        Game.Player.StuntTracker.IssueReward();
        for (int i = 0; i < k_giftsInDay; i++)
        {
            Game.Player.GiftManager.AwardGift(repeatLastGift: false);
            Game.Player.GiftManager.StartNextGiftTimer();
        }
    }

    private void Collect(Truck truck, StageInfo stage, in RaceLog.Result race)
    {
        m_runs++;
        m_seconds += race.Seconds + k_secondsBetweenRuns;
        stage.Runs++;
        if (!stage.IsCompleted) Tries[stage.Name] = stage.Runs;
        if (!stage.IsUnlocked) stage.IsUnlocked = true;
        if (stage.GetNextCheckpointDistance() <= race.Distance) stage.CheckpointPassed();       // one in each race
        stage.BestDistance = Math.Max(stage.BestDistance, race.Distance);
        if (race.Distance >= stage.Data.Distance) stage.BestTime = Math.Min(stage.BestTime, race.Seconds);
        int stars = stage.GetLeaderboard().NumStars;
        stage.UpdatePlayerLeaderboardEntry();
        truck.AddCurrency(race.Coins + Enumerable.Range(stars, Math.Max(0, stage.GetLeaderboard().NumStars - stars)).Sum(Game.OvertakeBraskReward));
        if (!Coins.TryGetValue(truck.Name, out var coins)) Coins[truck.Name] = coins = [];
        coins.Add(race.Coins);
    }

    private static void Shop(Truck truck)
    {
        while (truck.UpgradeComponents.Where(part => !part.IsMaxLevel).MinBy(part => part.CostForNextLevel.Quantity) is { } part
            && part.CheckUpgradeAvailabilty() == UpgradeComponent.UpgradeResult.ReadyToProcess) part.ProcessUpgrade(adWatched: false);
        if (Sets.Where(set => !set.IsLocked && !set.IsNew).SelectMany(set => set.Trucks).FirstOrDefault(other => !other.IsUnlocked) is not { } next) return;
        if (Array.TrueForAll(truck.UpgradeComponents, part => part.IsMaxLevel)) next.Unlock(sendAnalytics: false);
        else next.Purchase(next.PurchaseCost, Truck.TruckPurchaseLocation.VehicleScreen);
    }

    private void NoteMilestones()
    {
        var (library, trucks) = (Game.SetLibrary, Trucks);
        Note("first upgrade", trucks[0].HasTruckBeenUpgraded);
        Note("fifth upgrade", trucks[0].NumUpgrades >= 9);
        foreach (var stage in library.Stages) Note($"{stage.Name} finished", stage.IsCompleted);
        for (int i = 1; i < trucks.Count; i++) Note($"vehicle {i + 1}, {trucks[i].Name}", trucks[i].IsUnlocked);
        foreach (var set in Sets.Skip(1)) Note($"{set.Data.Environment} open", !set.IsLocked);
        foreach (var set in Sets) Note($"{set.Data.Environment} finished", set.Stages.TrueForAll(stage => stage.IsCompleted));
        Note("all stages and vehicles", IsOver);
    }

    private void Note(string milestone, bool isReached)
    {
        if (isReached) Milestones.TryAdd(milestone, (m_runs, m_seconds / 60));
    }
}
