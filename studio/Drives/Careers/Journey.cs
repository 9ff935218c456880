using System.Globalization;

namespace BobbleRally.Studio;

/// <summary>What one player got when, and where the way was barred.</summary>
internal sealed class Journey
{
    private int m_belongings, m_lastNews, m_earned, m_presses;

    public List<Stop> Races { get; } = [];

    /// <summary>The number of the race after which each was reached.</summary>
    public Dictionary<string, int> Milestones { get; } = [];

    /// <summary>How many races each wait for something new took: a part, a star, a finished stage, a vehicle or a world.</summary>
    public List<(int Races, string Where)> Waits { get; } = [];

    /// <summary>The most presses in the garage between two races, and before which race.</summary>
    public (int Presses, int Race) LongestShopping { get; private set; }

    /// <summary>Popups that explained how to drive.</summary>
    public int Lessons { get; private set; }

    /// <summary>The screen from which no advice led on. Empty for a player who was never stuck.</summary>
    public string StuckAt { get; set; } = "";

    public bool HasEverything { get; private set; }

    /// <summary>Vehicles of open worlds that the player never bought, and what each would cost.</summary>
    public List<string> Unbought { get; private set; } = [];

    /// <summary>A race, and what the player had after it.</summary>
    /// <param name="World">From 0.</param>
    /// <param name="Earned">All gems so far, whatever became of them.</param>
    /// <param name="Upgrades">Of the vehicle, from 0 to 1: the next one costs less for it.</param>
    public sealed record Stop(int World, string Stage, string Vehicle, bool HasFinished, string Advice, int Stars, int Finished, int Gems,
        int Earned, float Upgrades);

    private static IEnumerable<SetLibrary.Set> Sets => Game.SetLibrary.Sets.Take(Game.SetLibrary.NumberActiveSets);

    private static int Belongings => Game.SetLibrary.PlayerStarCount + Game.SetLibrary.TotalCompletedStages + Sets.Count(set => !set.IsLocked)
        + Game.SetLibrary.Trucks.Where(truck => truck.IsUnlocked).Sum(truck => 1 + truck.UpgradeComponents.Sum(part => part.Level));

    public void Begin() => EventRouter.Global.Subscribe((_, change) => NoteGems((Currency.CurrencyChangeEventData)change!), Currency.Event.BalanceChanged);

    public void Note(UIEndOfRunScreen results, Level level)
    {
        var stage = level.StageInfo!;
        var truck = Game.Player.Truck!;
        string advice = results.FirstSelectedUIObject?.Owner.Name ?? "nothing";
        Races.Add(new Stop(stage.SetIndex, stage.Name, truck.Name, level.PlayerHasFinished, advice, Game.SetLibrary.PlayerStarCount,
            Game.SetLibrary.TotalCompletedStages, Currency.GetBalance(Currency.k_premium), m_earned, truck.UpgradeRatio));
        int belongings = Belongings;
        if (belongings > m_belongings)
        {
            Waits.Add((Races.Count - m_lastNews, stage.Name));
            m_belongings = belongings;
            m_lastNews = Races.Count;
        }
        m_presses = 0;
        NoteMilestones();
    }

    public void NotePress(ScreenBase screen)
    {
        if (screen is UITutorialPopup) Lessons++;
        if (screen is not (UIVehicleScreen or UIUpgradePopup)) return;
        m_presses++;
        if (m_presses > LongestShopping.Presses) LongestShopping = (m_presses, Races.Count + 1);
    }

    public void End()
    {
        if (Races.Count > m_lastNews) Waits.Add((Races.Count - m_lastNews, $"{Races[^1].Stage} at the end"));
        Unbought = [.. Sets.Where(set => !set.IsLocked).SelectMany(set => set.Trucks).Where(truck => !truck.IsUnlocked)
            .Select(truck => $"{truck.Name} for {truck.PurchaseCost}")];
    }

    private void NoteGems(Currency.CurrencyChangeEventData change)
    {
        if (change.CurrencyName == Currency.k_premium && change.BalanceChange > 0) m_earned += change.BalanceChange;
    }

    private void NoteMilestones()
    {
        if (Game.Player.StuntTracker.IsBarFull) Reach("stunt chest");
        foreach (var set in Sets.Skip(1))
            if (!set.IsLocked) Reach($"world {set.Index + 1}");
        foreach (var truck in Game.SetLibrary.Trucks)
            if (truck.IsUnlocked && Game.SetLibrary.GetSetForTruck(truck)!.Trucks[0] != truck) Reach(truck.Name);
        for (int count = 10; count <= Game.SetLibrary.TotalCompletedStages; count += 10) Reach(string.Create(CultureInfo.InvariantCulture, $"{count} stages"));
        HasEverything = Game.SetLibrary.PlayerStarCount == Game.SetLibrary.TotalStarCount;
    }

    private void Reach(string milestone) => Milestones.TryAdd(milestone, Races.Count);
}
