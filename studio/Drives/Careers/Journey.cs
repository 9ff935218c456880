using System.Globalization;

namespace BobbleRally.Studio;

/// <summary>What one player got when, and where the way was barred.</summary>
internal sealed class Journey
{
    public const string k_allStages = "all stages", k_allStars = "all stars";

    private int m_discoveries, m_belongings, m_earned, m_presses;

    public List<Stop> Races { get; } = [];

    /// <summary>The number of the race after which each was reached.</summary>
    public Dictionary<string, int> Milestones { get; } = [];

    /// <summary>All races and presses in their order, in words.</summary>
    public List<string> Diary { get; } = [];

    /// <summary>The most presses in the garage between two races, and before which race.</summary>
    public (int Presses, int Race) LongestShopping { get; private set; }

    /// <summary>Popups that explained how to drive.</summary>
    public int Lessons { get; private set; }

    /// <summary>Popups that had to apologise for what the game had recommended.</summary>
    public int Apologies { get; private set; }

    /// <summary>The screen from which no advice led on. Empty for a player who was never stuck.</summary>
    public string StuckAt { get; set; } = "";

    /// <summary>Vehicles of open worlds that the player never bought, and what each would cost.</summary>
    public List<string> Unbought { get; private set; } = [];

    /// <summary>A race, and what the player had after it.</summary>
    /// <param name="World">From 0.</param>
    /// <param name="IsNews">The player has a stage, a vehicle or a part that the race before didn't have.</param>
    /// <param name="IsGain">The same, or a star, a finished stage or an honour has been won.</param>
    /// <param name="Earned">All gems so far, whatever became of them.</param>
    /// <param name="Upgrades">Of the vehicle, from 0 to 1: the next one costs less for it.</param>
    public sealed record Stop(int World, string Stage, string Vehicle, bool HasFinished, bool IsNews, bool IsGain, string Advice, int Stars, int Finished,
        int Gems, int Earned, float Upgrades);

    private static IEnumerable<SetLibrary.Set> Sets => Game.SetLibrary.Sets.Take(Game.SetLibrary.NumberActiveSets);

    private static int Discoveries => Game.SetLibrary.Stages.Count(stage => stage.Runs > 0) + Game.SetLibrary.Trucks.Where(truck => truck.IsUnlocked).Sum(WorthOf);

    private static int Belongings => Discoveries + Game.SetLibrary.PlayerStarCount + Game.SetLibrary.TotalCompletedStages;

    /// <summary>The most races in a row for which this is true.</summary>
    public int Longest(Func<Stop, bool> isSo)
    {
        int longest = 0, row = 0;
        foreach (var race in Races) longest = Math.Max(longest, row = isSo(race) ? row + 1 : 0);
        return longest;
    }

    /// <summary>The most races in a row on one stage.</summary>
    public int LongestStay()
    {
        string stage = "";
        int longest = 0, row = 0;
        foreach (var race in Races)
        {
            row = race.Stage == stage ? row + 1 : 1;
            stage = race.Stage;
            longest = Math.Max(longest, row);
        }
        return longest;
    }

    public void Begin() => EventRouter.Global.Subscribe((_, change) => NoteGems((Currency.CurrencyChangeEventData)change!), Currency.Event.BalanceChanged);

    public void Note(UIEndOfRunScreen results, Level level)
    {
        var stage = level.StageInfo!;
        var truck = Game.Player.Truck!;
        int discoveries = Discoveries, belongings = Belongings;
        Races.Add(new Stop(stage.SetIndex, stage.Name, truck.Name, level.PlayerHasFinished, discoveries > m_discoveries, belongings > m_belongings,
            results.FirstSelectedUIObject?.Owner.Name ?? "nothing", Game.SetLibrary.PlayerStarCount, Game.SetLibrary.TotalCompletedStages,
            Currency.GetBalance(Currency.k_premium), m_earned, truck.UpgradeRatio));
        m_discoveries = discoveries;
        m_belongings = belongings;
        m_presses = 0;
        NoteMilestones();
        Diary.Add(Describe(results, level.Outcome!, stage, truck));
    }

    public void NotePress(ScreenBase screen, string element)
    {
        Diary.Add($"      {screen.GetType().Name}: {element}");
        if (screen is UITutorialPopup) Lessons++;
        if (screen.Owner.FindAllBelow<Engine.Label>().Any(label => label.Text == BraskCore.Localise("POPUP_SORRY"))) Apologies++;
        if (screen is not (UIVehicleScreen or UIUpgradePopup)) return;
        m_presses++;
        if (m_presses > LongestShopping.Presses) LongestShopping = (m_presses, Races.Count + 1);
    }

    public void End() => Unbought = [.. Sets.Where(set => !set.IsLocked).SelectMany(set => set.Trucks).Where(truck => !truck.IsUnlocked)
        .Select(truck => $"{truck.Name} for {truck.PurchaseCost}")];

    /// <summary>A vehicle and its parts. Prestige takes the parts, and is worth more than all of them.</summary>
    private static int WorthOf(Truck truck) => 1 + truck.UpgradeComponents.Sum(part => part.Level)
        + Game.UpgradeLibrary.GetPrestigeLevel(truck.Name) * truck.UpgradeComponents.Sum(part => part.MaxLevel);

    private string Describe(UIEndOfRunScreen results, RunResult run, StageInfo stage, Truck truck)
    {
        string parts = string.Concat(truck.UpgradeComponents.Select(part => part.Level));
        string end = run.HasFinished ? $"finished in {run.Time:F1} s" : $"lost at {run.Distance} of {stage.Data.Distance} m";
        string aim = (run.HasFinished ? results.Card.m_goal : results.Card.m_aim).Text.Text;
        return $"{Races.Count,4}  {stage.Name} in {truck.Name} {parts}: {end}, {stage.NumStars} stars (+{run.StarsWon}); now {Races[^1].Stars} stars, {Races[^1].Gems} gems, {Currency.GetBalance(truck.CurrencyName)} coins; {Races[^1].Advice}: \"{aim}\"";
    }

    private void NoteGems(Currency.CurrencyChangeEventData change)
    {
        if (change.CurrencyName == Currency.k_premium && change.BalanceChange > 0) m_earned += change.BalanceChange;
    }

    private void NoteMilestones()
    {
        if (Game.Player.StuntTracker.IsBarFull) Reach("stunt chest");
        foreach (var set in Sets.Skip(1))
            if (!set.IsLocked) Reach(WorldName(set.Index));
        foreach (var truck in Game.SetLibrary.Trucks)
            if (truck.IsUnlocked && Game.SetLibrary.GetSetForTruck(truck)!.Trucks[0] != truck) Reach(truck.Name);
        for (int count = 10; count <= Game.SetLibrary.TotalCompletedStages; count += 10) Reach(string.Create(CultureInfo.InvariantCulture, $"{count} stages"));
        if (Game.SetLibrary.AreAllStagesCompleted) Reach(k_allStages);
        if (Game.SetLibrary.PlayerStarCount == Game.SetLibrary.TotalStarCount) Reach(k_allStars);
    }

    /// <param name="index">From 0.</param>
    public static string WorldName(int index) => string.Create(CultureInfo.InvariantCulture, $"world {index + 1}");

    private void Reach(string milestone) => Milestones.TryAdd(milestone, Races.Count);
}
