using Part = BobbleRally.UpgradeLibrary.UpgradePart;

namespace BobbleRally.Studio;

/// <summary>What a player has so far, by name. A name that wasn't there after the race before is something new.</summary>
internal static class Belongings
{
    /// <summary>Parts feel better up to this level, going by the command "hand". Of the tilt, only the first step is felt.</summary>
    private const int k_feltLevels = 4, k_feltTilt = 2;

    /// <summary>Places, vehicles, parts that are felt or seen, and honours.</summary>
    public static IEnumerable<string> Discoveries =>
    [
        .. Game.SetLibrary.Stages.Where(stage => stage.Runs > 0).Select(stage => stage.Name),
        .. Game.SetLibrary.Trucks.Where(truck => truck.IsUnlocked).SelectMany(OfVehicle),
        .. Achievement.All.Where(medal => medal.IsReached).Select(medal => $"medal {medal.Name}"),
    ];

    public static IEnumerable<string> Wins => Game.SetLibrary.Stages.SelectMany(stage =>
        Enumerable.Range(1, stage.NumStars).Select(star => $"{stage.Name} star {star}").Concat(stage.IsCompleted ? [$"{stage.Name} finished"] : []));

    // Who begins again with a prestige feels all parts once more.
    private static IEnumerable<string> OfVehicle(Truck truck)
    {
        int prestige = Game.UpgradeLibrary.GetPrestigeLevel(truck.Name);
        string name = prestige == 0 ? truck.Name : $"{truck.Name} with prestige {prestige}";
        yield return name;
        if (truck.IsSupercharged) yield return $"{truck.Name} supercharged";
        foreach (var part in truck.UpgradeComponents)
            for (int level = 2; level <= part.Level; level++)
                if (IsNoticed(part.UpgradePart, level)) yield return $"{name} {part.UpgradePart} {level}";
    }

    private static bool IsNoticed(Part part, int level) =>
        level <= (part == Part.Tilt ? k_feltTilt : k_feltLevels) || default(Growth).With(part, level) != default(Growth).With(part, level - 1);
}
