namespace BobbleRally.Studio;

/// <summary>What one player got when, and where he was held up.</summary>
internal sealed class Journey
{
    private int m_belongings, m_lastNews;

    public List<(string Stage, string Vehicle, bool HasFinished, string Advice)> Races { get; } = [];

    /// <summary>After which race each was reached.</summary>
    public Dictionary<string, int> Milestones { get; } = [];

    /// <summary>How many races each wait for something new took: a part, a star, a finished stage, a vehicle or a world.</summary>
    public List<(int Races, string Where)> Waits { get; } = [];

    public int Gems { get; private set; }
    public int Stars { get; private set; }
    public int Finished { get; private set; }

    /// <summary>The screen from which no advice led on. Empty for who was never stuck.</summary>
    public string StuckAt { get; set; } = "";

    public bool HasEverything { get; private set; }

    private static IEnumerable<SetLibrary.Set> Sets => Game.SetLibrary.Sets.Take(Game.SetLibrary.NumberActiveSets);

    private static int Belongings => Game.SetLibrary.PlayerStarCount + Game.SetLibrary.TotalCompletedStages + Sets.Count(set => !set.IsLocked)
        + Game.SetLibrary.Trucks.Where(truck => truck.IsUnlocked).Sum(truck => 1 + truck.UpgradeComponents.Sum(part => part.Level));

    public void Note(UIEndOfRunScreen results, Level level)
    {
        string advice = results.FirstSelectedUIObject?.Owner.Name ?? "nothing";
        Races.Add((level.StageInfo!.Name, Game.Player.TruckName, level.PlayerHasFinished, advice));
        int belongings = Belongings;
        if (belongings > m_belongings)
        {
            Waits.Add((Races.Count - m_lastNews, level.StageInfo.Name));
            (m_belongings, m_lastNews) = (belongings, Races.Count);
        }
        NoteMilestones();
    }

    public void End()
    {
        (Gems, Stars, Finished) = (Currency.GetBalance(Currency.k_premium), Game.SetLibrary.PlayerStarCount, Game.SetLibrary.TotalCompletedStages);
        if (Races.Count > m_lastNews) Waits.Add((Races.Count - m_lastNews, $"{Races[^1].Stage} at the end"));
    }

    private void NoteMilestones()
    {
        foreach (var set in Sets.Skip(1))
            if (!set.IsLocked) Milestones.TryAdd($"world {set.Index + 1}", Races.Count);
        foreach (var truck in Game.SetLibrary.Trucks)
            if (truck.IsUnlocked && Game.SetLibrary.GetSetForTruck(truck)!.Trucks[0] != truck) Milestones.TryAdd(truck.Name, Races.Count);
        for (int count = 10; count <= Game.SetLibrary.TotalCompletedStages; count += 10) Milestones.TryAdd($"{count} stages", Races.Count);
        HasEverything = Game.SetLibrary.PlayerStarCount == Game.SetLibrary.TotalStarCount;
    }
}
