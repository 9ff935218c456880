using Engine;

namespace BobbleRally;

/// <summary>What is wrong with one section of a track, wherever it lies.</summary>
internal static class SectionCheck
{
    private const float k_shortest = 1, k_shortestBridge = 5;
    private const float k_shortestStreamedHill = 50;            // only three hills exist then
    private const int k_highestCoin = 3;

    /// <param name="tile">The ground that hills are made of.</param>
    public static IEnumerable<string> Run(LevelSection section, Track track, Mesh tile)
    {
        if (MissingIn(section, track) is { } missing) yield return $"{missing} can't be built in the {track.m_environmentType} yet. Take something else.";
        float length = Track.GetSectionLength(section);
        if (section.m_type == LevelSection.LevelSectionType.Hill)
            foreach (string mistake in MistakesInHill(section, track, tile)) yield return mistake;
        else if (length < k_shortest || section.HillCurve.Keys[0].Time < 0) yield return $"its width must be {k_shortest} or more.";
        if (section.HasRopeBridge && length - 2 * track.m_bridgeOffset < k_shortestBridge) yield return $"a bridge needs a ravine of at least {k_shortestBridge}.";
        if (section.m_coins.Concat<LevelSection.Pickup>(section.m_fuel).Any(pickup => pickup.m_position.X < 0 || pickup.m_position.X > length))
            yield return $"coins and fuel lie between 0 and {length:F0}, the end of the section.";
        if (section.m_coins.Exists(coin => coin.m_value is < 1 or > k_highestCoin)) yield return $"the value of a coin is 1 to {k_highestCoin}.";
        if (section.m_coins.Find(coin => coin.m_propToLockTo > section.m_props.Count) is { } hanging)
            yield return $"coins hang by prop {hanging.m_propToLockTo}, but there are {section.m_props.Count}.";
    }

    private static IEnumerable<string> MistakesInHill(LevelSection hill, Track track, Mesh tile)
    {
        float length = Track.GetSectionLength(hill);
        if (hill.HillCurve.Keys[0] is not { Time: 0, Value: 0 }) yield return "the first point of a curve is [0, 0].";
        if (length < k_shortest || !RunsForward(hill, track)) yield return "a hill needs a curve of two points or more, each further right than the one before.";
        if (GroundMesh.IsTooLong(hill, tile)) yield return $"{length:F0} is too long: its ground would be stretched. Make two hills of it.";
        if (!track.m_preBuildTrack && length < k_shortestStreamedHill)
            yield return $"{length:F0} is too short for a track that is built while it is driven. Make hills of at least {k_shortestStreamedHill}.";
    }

    // The curve itself puts its points in order, so it is only seen in what was written.
    private static bool RunsForward(LevelSection hill, Track track)
    {
        var written = track.World.Resources.Find<LevelData>(Track.PathOf(hill.m_origin.Track))!.Sections[hill.m_origin.Number - 1].Curve;
        return written.Length > 1 && written.Zip(written.Skip(1)).All(pair => pair.First.Time < pair.Second.Time);
    }

    private static string? MissingIn(LevelSection section, Track track)
    {
        var templates = track.World.Templates;
        bool isThere = Array.Exists(SectionKind.All, kind => kind.Holds(section) && templates.Find(kind.TemplateOf(track)) != null);
        if (!isThere) return section.m_type == LevelSection.LevelSectionType.Loop ? $"a {section.m_loopType} loop" : $"a {section.m_type}";
        if (section.m_bridgeType is LevelSection.BridgeType.Crumble or LevelSection.BridgeType.Platform) return $"a {section.m_bridgeType} bridge";
        return section.m_props.Find(prop => templates.Find($"Prop{prop.m_type}") == null) is { } prop ? $"a {prop.m_type}" : null;
    }
}
