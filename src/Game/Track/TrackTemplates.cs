using Engine;

namespace BobbleRally;

/// <summary>
/// The templates from which tracks are built, named by world and part: "ForestCheckpoint". Each template brings its own
/// floor, which fits level ground on both sides.
/// </summary>
internal static class TrackTemplates
{
    /// <summary>Adds templates for each world whose models exist.</summary>
    public static void AddTo(World world)
    {
        PropEffects.AddTo(world);
        PropTemplates.AddTo(world);
        foreach (string name in EnvironmentData.AllNames(world))
            if (EnvironmentData.Find(world, name) is { Track: { } models } data) AddTo(new TrackTheme(world, name, models, data.Ground));
    }

    private static void AddTo(TrackTheme theme)
    {
        foreach (var kind in SectionKinds.All) kind.AddTemplates(theme);
        StartTemplates.AddTo(theme);
        GemGate.AddTo(theme);
        theme.Add("Background", land => land.Add<Scenery>());
    }
}
