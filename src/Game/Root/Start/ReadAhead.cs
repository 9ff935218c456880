using Engine;

namespace BobbleRally;

/// <summary>What the game asks for first is read on other threads, so that the splash needn't stand still for it.</summary>
internal static class ReadAhead
{
    private static readonly string[] s_icons =
        ["coin", "gem", "star", "chest", "gift", "tv", "trophy", "face-mascot", "gear", "calendar", "lock", "swords", "car", "map", "pointer"];

    public static List<Wait> Begin(Resources resources) =>
    [
        resources.Load<LocalizationSettings>("texts/languages"),
        resources.Load<Font>("fonts/LilitaOne"),
        resources.Load<Font>("fonts/Fredoka"),
        resources.Load<Sprite>("icons/toy-driver"),
        resources.Load<Sprite>("icons/tree"),
        resources.Load<SetLibraryData>("sets"),
        resources.Load<VehicleData>($"vehicles/{Truck.k_defaultTruckType}"),
        resources.Load<EffectData>("effects"),
        resources.Load<UpgradeTables>("upgrades"),
        resources.Load<TruckAudioData>("sounds/vehicle"),
        resources.Load<LevelData>("tracks/Forest1"),
        resources.Load<GameData>("game"),
        resources.Load<Palette>("models/palette"),
        .. resources.RecordsIn("stages").Select(stage => resources.Load<StageData>(stage)),
        .. resources.RecordsIn("worlds").Select(world => resources.Load<EnvironmentData>(world)),
        .. s_icons.Select(icon => resources.Load<Sprite>($"icons/{icon}")),
    ];
}
