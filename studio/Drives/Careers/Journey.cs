using System.Globalization;

namespace BobbleRally.Studio;

/// <summary>What one player got when, and where the way was barred.</summary>
/// <param name="number">Among all players of this skill.</param>
internal sealed class Journey(int number)
{
    public const string k_allStages = "all stages", k_allStars = "all stars";

    private HashSet<string> m_discoveries = [], m_wins = [];
    private int m_prizes, m_earned, m_presses;
    private bool m_isForNothing;

    public int Number { get; } = number;

    public List<Stop> Races { get; } = [];

    /// <summary>The number of the race after which each was reached.</summary>
    public Dictionary<string, int> Milestones { get; } = [];

    /// <summary>All races and presses in their order, in words.</summary>
    public List<string> Diary { get; } = [];

    /// <summary>The most presses in the garage between two races, and before which race.</summary>
    public (int Presses, int Race) LongestShopping { get; private set; }

    /// <summary>How often each vehicle that the player didn't have was offered after a race.</summary>
    public Dictionary<Truck, int> Offers { get; } = [];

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
    /// <param name="News">What the player has discovered since the race before.</param>
    /// <param name="Wins">Stars and finished stages.</param>
    /// <param name="Earned">All gems so far, whatever became of them.</param>
    /// <param name="Upgrades">Of the vehicle, from 0 to 1: the next one costs less for it.</param>
    /// <param name="IsForNothing">All had been won on this stage before, and not on all others.</param>
    public sealed record Stop(int World, string Stage, string Vehicle, bool HasFinished, string[] News, string[] Wins, string Advice, int Stars, int Finished,
        int Gems, int Earned, float Upgrades, bool IsForNothing)
    {
        public bool IsNews => News is not [];
        public bool IsGain => IsNews || Wins is not [];
    }

    private static IEnumerable<SetLibrary.Set> Sets => Game.SetLibrary.Sets.Take(Game.SetLibrary.NumberActiveSets);

    /// <summary>Those after the last new stage.</summary>
    public List<Stop> Encore => [.. Races.Skip(Milestones.GetValueOrDefault(k_allStages, Races.Count))];

    /// <summary>The most races in a row for which this is true.</summary>
    public static int Longest(IEnumerable<Stop> races, Func<Stop, bool> isSo)
    {
        int longest = 0, row = 0;
        foreach (var race in races) longest = Math.Max(longest, row = isSo(race) ? row + 1 : 0);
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

    public void Begin()
    {
        EventRouter.Global.Subscribe((_, change) => NoteGems((Currency.CurrencyChangeEventData)change!), Currency.Event.BalanceChanged);
        EventRouter.Global.Subscribe((_, _) => m_prizes++, GameEventCode.Daily_PrizesClaimed);
    }

    public void NoteStart(StageInfo stage) =>
        m_isForNothing = !HasMore(stage) && Sets.SelectMany(set => set.Stages).Any(other => other.IsOpen && HasMore(other));

    public void Note(UIEndOfRunScreen results, Level level)
    {
        var stage = level.StageInfo!;
        var truck = Game.Player.Truck!;
        var discoveries = Belongings.Discoveries.Concat(Enumerable.Range(1, m_prizes).Select(day => $"prizes of the day {day}")).ToHashSet();
        var wins = Belongings.Wins.ToHashSet();
        Races.Add(new Stop(stage.SetIndex, stage.Name, truck.Name, level.PlayerHasFinished, [.. discoveries.Except(m_discoveries)], [.. wins.Except(m_wins)],
            results.FirstSelectedUIObject?.Owner.Name ?? "nothing", Game.SetLibrary.PlayerStarCount, Game.SetLibrary.TotalCompletedStages,
            Currency.GetBalance(Currency.k_premium), m_earned, truck.UpgradeRatio, m_isForNothing));
        if (FindOffer(results) is { } offered) Offers[offered] = Offers.GetValueOrDefault(offered) + 1;
        m_discoveries = discoveries;
        m_wins = wins;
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

    /// <summary>The new vehicle to which the results lead, perhaps after parts that make it cheaper.</summary>
    private static Truck? FindOffer(UIEndOfRunScreen results) =>
        Guide.Here.VehicleAfterParts ?? (results.m_way?.Vehicle is { IsUnlocked: false } vehicle ? vehicle : null);

    private static bool HasMore(StageInfo stage) => !stage.IsCompleted || stage.NumStars < stage.Data.Ghosts.Length;

    private string Describe(UIEndOfRunScreen results, RunResult run, StageInfo stage, Truck truck)
    {
        string parts = string.Concat(truck.UpgradeComponents.Select(part => part.Level));
        string end = run.HasFinished ? $"finished in {run.Time:F1} s" : $"lost at {run.Distance} of {stage.Data.Distance} m";
        string aim = (run.HasFinished ? results.Card.m_goal : results.Card.m_aim).Text.Text;
        string news = Races[^1].News is [] ? "" : $"; new: {string.Join(", ", Races[^1].News)}";
        return $"{Races.Count,4}  {stage.Name} in {truck.Name} {parts}: {end}, {stage.NumStars} stars (+{run.StarsWon}); "
            + $"now {Races[^1].Stars} stars, {Races[^1].Gems} gems, {Currency.GetBalance(truck.CurrencyName)} coins; {Races[^1].Advice}: \"{aim}\"{news}";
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
