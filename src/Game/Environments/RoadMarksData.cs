namespace BobbleRally;

/// <summary>What lies flat on a world's road: names of pictures in content/marks, which take turns.</summary>
public sealed record RoadMarksData
{
    /// <summary>The shadows of things that players don't see.</summary>
    public string[] Shades { get; init; } = [];

    /// <summary>What fans have painted where the road climbs.</summary>
    public string[] Climbs { get; init; } = [];

    /// <summary>The same right before a crest.</summary>
    public string Crest { get; init; } = "";

    /// <summary>Towards a gap without a bridge.</summary>
    public string Jump { get; init; } = "";

    /// <summary>What lies on the rest of the road, such as drifted sand.</summary>
    public string[] Traces { get; init; } = [];

    internal IEnumerable<string> All => [.. Shades, .. Climbs, Crest, Jump, .. Traces];
}
