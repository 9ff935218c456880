// What is wrong with a track that can be built all the same. Each sentence names the file and the section, and says what to do.
using Engine;

namespace BobbleRally;

public static class LevelCheck
{
    private const float k_sameSlope = 0.02f;
    private const float k_shortest = 1;
    private const float k_shortestStreamedHill = 50;            // only three hills exist then
    private const float k_shortestBridge = 5;
    private const int k_coinPool = 20, k_fuelPool = 3;          // they lie in the section behind the player and from there on
    private const int k_highestCoin = 3;
    private const float k_tank = 500;                           // how far any vehicle gets

    /// <summary>None when all is well.</summary>
    public static IEnumerable<string> Run(Level level)
    {
        string file = $"tracks/{level.Owner.Name}.json";
        foreach (string name in level.m_levelsToAppend)
            if (!level.World.Resources.Has<LevelData>(Level.PathOf(name))) yield return $"{file}: it appends {name}, which isn't there.";
        if (level.World.Templates.Find($"{level.m_environmentType}Tile") is not { } ground)
        {
            yield return $"{file}: the {level.m_environmentType} can't be built yet. Take another environment.";
            yield break;
        }
        var tile = TileOf(ground, level.World);
        foreach (var section in level.m_levelSections)
            foreach (string mistake in MistakesIn(section, level, tile)) yield return $"{NameOf(section)}: {mistake}";
        foreach (string mistake in Joins(level.m_levelSections).Concat(Crowds(level.m_levelSections))) yield return mistake;
        foreach (string mistake in FuelGaps(level)) yield return $"{file}: {mistake}";
    }

    private static string NameOf(LevelSection section) => $"tracks/{section.m_origin.Track}.json, section {section.m_origin.Number}";

    private static Mesh TileOf(Template ground, World world)
    {
        var example = world.Create(ground);
        var tile = world.Resources.Find<Mesh>(example.Require<ModelView>().Model!)!;
        example.Destroy();
        return tile;
    }

    private static IEnumerable<string> MistakesIn(LevelSection section, Level level, Mesh tile)
    {
        if (MissingIn(section, level) is { } missing) yield return $"{missing} can't be built in the {level.m_environmentType} yet. Take something else.";
        float length = Level.GetSectionLength(section);
        if (section.m_type == LevelSection.LevelSectionType.Hill)
            foreach (string mistake in MistakesInHill(section, level, tile)) yield return mistake;
        else if (length < k_shortest || section.HillCurve.Keys[0].Time < 0) yield return $"its width must be {k_shortest} or more.";
        if (section.HasRopeBridge && length - 2 * level.m_bridgeOffset < k_shortestBridge) yield return $"a bridge needs a ravine of at least {k_shortestBridge}.";
        if (section.m_coins.Concat<LevelSection.Pickup>(section.m_fuel).Any(pickup => pickup.m_position.X < 0 || pickup.m_position.X > length))
            yield return $"coins and fuel lie between 0 and {length:F0}, the end of the section.";
        if (section.m_coins.Exists(coin => coin.m_value is < 1 or > k_highestCoin)) yield return $"the value of a coin is 1 to {k_highestCoin}.";
        if (section.m_coins.Find(coin => coin.m_propToLockTo > section.m_props.Count) is { } hanging)
            yield return $"coins hang by prop {hanging.m_propToLockTo}, but there are {section.m_props.Count}.";
    }

    private static IEnumerable<string> MistakesInHill(LevelSection hill, Level level, Mesh tile)
    {
        float length = Level.GetSectionLength(hill);
        if (hill.HillCurve.Keys[0] is not { Time: 0, Value: 0 }) yield return "the first point of a curve is [0, 0].";
        if (length < k_shortest || !RunsForward(hill, level)) yield return "a hill needs a curve of two points or more, each further right than the one before.";
        if (GroundMesh.IsTooLong(hill, tile)) yield return $"{length:F0} is too long: its ground would be stretched. Make two hills of it.";
        if (!level.m_preBuildTrack && length < k_shortestStreamedHill)
            yield return $"{length:F0} is too short for a track that is built while it is driven. Make hills of at least {k_shortestStreamedHill}.";
    }

    // The curve itself puts its points in order, so it is only seen in what was written.
    private static bool RunsForward(LevelSection hill, Level level)
    {
        var written = level.World.Resources.Find<LevelData>(Level.PathOf(hill.m_origin.Track))!.Sections[hill.m_origin.Number - 1].Curve;
        return written.Length > 1 && written.Zip(written.Skip(1)).All(pair => pair.First.Time < pair.Second.Time);
    }

    private static string? MissingIn(LevelSection section, Level level)
    {
        var templates = level.World.Templates;
        bool isThere = Array.Exists(SectionKind.All, kind => kind.Holds(section) && templates.Find(kind.TemplateOf(level)) != null);
        if (!isThere) return section.m_type == LevelSection.LevelSectionType.Loop ? $"a {section.m_loopType} loop" : $"a {section.m_type}";
        if (section.m_bridgeType is LevelSection.BridgeType.Crumble or LevelSection.BridgeType.Platform) return $"a {section.m_bridgeType} bridge";
        return section.m_props.Find(prop => templates.Find($"Prop{prop.m_type}") == null) is { } prop ? $"a {prop.m_type}" : null;
    }

    /// <summary>Where wheels would feel a corner. Over the edge of a ravine they fly.</summary>
    private static IEnumerable<string> Joins(List<LevelSection> sections)
    {
        for (int i = 1; i < sections.Count; i++)
        {
            var (left, right) = (sections[i - 1], sections[i]);
            if (left.m_type == LevelSection.LevelSectionType.Ravine || right.m_type == LevelSection.LevelSectionType.Ravine) continue;
            float before = left.HillCurve.Keys[^1].In, after = right.IsWall ? 0 : right.HillCurve.Keys[0].Out;
            if (MathF.Abs(before - after) >= k_sameSlope)
                yield return $"{NameOf(left)}: it ends with a slope of {before:0.##}, and the next section begins with one of {after:0.##}. "
                    + "Wheels would feel that; beside an obstacle the ground is level.";
        }
    }

    /// <summary>Says it once for each crowd, where it begins.</summary>
    private static IEnumerable<string> Crowds(List<LevelSection> sections)
    {
        int coinsBefore = 0, fuelBefore = 0;
        for (int i = 0; i < sections.Count; i++)
        {
            var near = sections.Skip(i).Take(3).ToList();
            int coins = near.Sum(section => section.m_coins.Count), fuel = near.Sum(section => section.m_fuel.Count);
            if (coins > k_coinPool && coinsBefore <= k_coinPool)
                yield return $"{NameOf(sections[i])}: {coins} coins in this section and the next two. More than {k_coinPool} would appear late.";
            if (fuel > k_fuelPool && fuelBefore <= k_fuelPool)
                yield return $"{NameOf(sections[i])}: {fuel} cans of fuel in this section and the next two. More than {k_fuelPool} would appear late.";
            (coinsBefore, fuelBefore) = (coins, fuel);
        }
    }

    private static IEnumerable<string> FuelGaps(Level level)
    {
        float last = 0;
        var places = level.m_levelSections.SelectMany(section => section.m_fuel.Select(fuel => section.m_startPos.X + fuel.m_position.X));
        foreach (float place in places.Append(level.GetLevelDistance()))
        {
            if (place - last > k_tank) yield return $"no fuel from {last:F0} to {place:F0}. Lay a can at least every {k_tank}.";
            last = place;
        }
    }
}
