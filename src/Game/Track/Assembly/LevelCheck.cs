// What is wrong with a track that can be built all the same. Each sentence names the file and the section, and says what to do.
using Engine;

namespace BobbleRally;

public static class LevelCheck
{
    private const float k_sameSlope = 0.02f;
    private const float k_longestHill = 170;                    // a mesh has no room for the ground of more
    private const float k_shortestStreamedHill = 50;            // only three hills exist then
    private const float k_shortestBridge = 5;
    private const int k_coinPool = 20, k_fuelPool = 3;          // they lie in the section behind the player and from there on
    private const float k_tank = 500;                           // how far any vehicle gets

    /// <summary>None when all is well.</summary>
    public static IEnumerable<string> Run(Level level)
    {
        var sections = level.m_levelSections;
        foreach (string name in level.m_levelsToAppend)
            if (!level.World.Resources.Has<LevelData>(Level.PathOf(name))) yield return $"tracks/{level.Owner.Name}.json: it appends {name}, which isn't there.";
        for (int i = 0; i < sections.Count; i++)
        {
            var section = sections[i];
            string place = $"tracks/{section.m_origin.Track}.json, section {section.m_origin.Number}";
            foreach (string mistake in MistakesIn(section, level).Concat(MistakesAt(i, sections))) yield return $"{place}: {mistake}";
        }
        foreach (string mistake in FuelGaps(level)) yield return mistake;
    }

    private static IEnumerable<string> MistakesIn(LevelSection section, Level level)
    {
        if (MissingIn(section, level) is { } missing) yield return $"{missing} can't be built in the {level.m_environmentType} yet. Take something else.";
        var keys = section.HillCurve.Keys;
        float length = Level.GetSectionLength(section);
        if (keys[0] is not { Time: 0, Value: 0 }) yield return "the first point of a curve is [0, 0].";
        if (section.m_type == LevelSection.LevelSectionType.Hill)
        {
            if (length < 1) yield return "a hill needs a curve of two points or more, each further right than the one before.";
            if (length > k_longestHill) yield return $"{length:F0} is too long: its ground would be stretched. Make two hills of at most {k_longestHill}.";
            if (!level.m_preBuildTrack && length < k_shortestStreamedHill)
                yield return $"{length:F0} is too short for a track that is built while it is driven. Make hills of at least {k_shortestStreamedHill}.";
        }
        if (section.HasRopeBridge && length - 2 * level.m_bridgeOffset < k_shortestBridge) yield return $"a bridge needs a ravine of at least {k_shortestBridge}.";
        if (section.m_coins.Exists(coin => coin.m_position.X < 0 || coin.m_position.X > length)
            || section.m_fuel.Exists(fuel => fuel.m_position.X < 0 || fuel.m_position.X > length))
            yield return $"coins and fuel lie between 0 and {length:F0}, the end of the section.";
        if (section.m_coins.Find(coin => coin.m_propToLockTo > section.m_props.Count) is { } coin)
            yield return $"coins hang by prop {coin.m_propToLockTo}, but there are {section.m_props.Count}.";
    }

    private static string? MissingIn(LevelSection section, Level level)
    {
        var templates = level.World.Templates;
        bool isThere = Array.Exists(SectionKind.All, kind => kind.Holds(section) && templates.Find(kind.TemplateOf(level)) != null);
        if (!isThere) return section.m_type == LevelSection.LevelSectionType.Loop ? $"a {section.m_loopType} loop" : $"a {section.m_type}";
        if (section.m_bridgeType is LevelSection.BridgeType.Crumble or LevelSection.BridgeType.Platform) return $"a {section.m_bridgeType} bridge";
        return section.m_props.Find(prop => templates.Find($"Prop{prop.m_type}") == null) is { } prop ? $"a {prop.m_type}" : null;
    }

    private static IEnumerable<string> MistakesAt(int place, List<LevelSection> sections)
    {
        if (place + 1 < sections.Count && !Meet(sections[place], sections[place + 1]))
            yield return "the next section goes on with another slope, and wheels would feel it. Beside an obstacle the ground is level.";
        var near = sections.Skip(place).Take(3).ToList();
        int coins = near.Sum(section => section.m_coins.Count), fuel = near.Sum(section => section.m_fuel.Count);
        if (coins > k_coinPool) yield return $"{coins} coins up to the second section after it. More than {k_coinPool} would appear late.";
        if (fuel > k_fuelPool) yield return $"{fuel} cans of fuel up to the second section after it. More than {k_fuelPool} would appear late.";
    }

    private static bool Meet(LevelSection left, LevelSection right) =>
        left.m_type == LevelSection.LevelSectionType.Ravine || right.m_type == LevelSection.LevelSectionType.Ravine
        || MathF.Abs(left.HillCurve.Keys[^1].In - (right.IsWall ? 0 : right.HillCurve.Keys[0].Out)) < k_sameSlope;

    private static IEnumerable<string> FuelGaps(Level level)
    {
        float last = 0;
        var places = level.m_levelSections.SelectMany(section => section.m_fuel.Select(fuel => section.m_startPos.X + fuel.m_position.X));
        foreach (float place in places.Append(level.GetLevelDistance()))
        {
            if (place - last > k_tank) yield return $"tracks/{level.Owner.Name}.json: no fuel from {last:F0} to {place:F0}. Lay a can at least every {k_tank}.";
            last = place;
        }
    }
}
