using System.Globalization;

namespace BobbleRally;

/// <summary>Something that deserves a medal, and how far the player is with it.</summary>
/// <param name="Name">As it is saved, and as game services know it.</param>
/// <param name="Count">Up to the goal, and perhaps beyond.</param>
/// <param name="Set">For those that every world has.</param>
public sealed record Achievement(string Name, int Count = 0, int Goal = 1, SetLibrary.Set? Set = null)
{
    public const string k_unlockFirstCar = "UnlockFirstCar", k_unlockSet = "UnlockSet", k_unlockAllSet = "UnlockAllSet";

    public bool IsReached => BraskPlayerPrefs.GetInt(Name, 0) >= 100;

    /// <summary>The medal for all vehicles of a world is named after the last of them.</summary>
    public string Title => BraskCore.LocaliseFormat(TextKey, Set?.LocalisedName ?? "", Goal, Set?.Trucks.LastOrDefault()?.LocalisedName ?? "");

    /// <summary>What to do for it.</summary>
    public string Text => BraskCore.LocaliseFormat(TextKey + "_BODY", Set?.LocalisedName ?? "", Goal);

    private string TextKey => "MEDAL_" + (Set == null ? Name : Name.TrimEnd("0123456789".ToCharArray())).ToUpperInvariant();

    /// <summary>In the order in which most players reach them.</summary>
    public static IEnumerable<Achievement> All =>
    [
        new("Hillclimber", AchievementManager.LevelsComplete),
        new(k_unlockFirstCar, Game.Fleet.NumOwned - 1),
        new("Gotgas"),
        new("Fivehill", AchievementManager.LevelsComplete, 5),
        new("Ghosthunter", AchievementManager.BraskGhostsBeaten, 10),
        new("Winning", AchievementManager.LevelsComplete, 10),
        new("Ghostbuster", AchievementManager.BraskGhostsBeaten, 20),
        .. Game.SetLibrary.Sets.Take(Game.SetLibrary.NumberActiveSets).SelectMany(OfSet),
        new("Army", AchievementManager.ArmySize, AchievementManager.FullArmy),
    ];

    public static string OfSet(string achievement, SetLibrary.Set set) => achievement + (set.Index + 1).ToString(CultureInfo.InvariantCulture);

    // The first world is open from the beginning. One with a single vehicle has all its vehicles as soon as it is open, and one medal is enough for that.
    private static IEnumerable<Achievement> OfSet(SetLibrary.Set set)
    {
        if (set.Index > 0) yield return new(OfSet(k_unlockSet, set), Game.SetLibrary.PlayerStarCount, set.StarRequirement, set);
        if (set.Trucks.Count > 1) yield return new(OfSet(k_unlockAllSet, set), set.Trucks.Count(static truck => truck.IsUnlocked), set.Trucks.Count, set);
    }
}
