using Engine;

namespace BobbleRally;

/// <summary>What wheels feel, throw up and leave behind.</summary>
/// <param name="Dust">Its colour.</param>
/// <param name="Dustiness">0 to 1.</param>
/// <param name="Skid">How dark the marks of sliding wheels are.</param>
public sealed record GroundData(Color Dust, float Dustiness, float Skid)
{
    /// <summary>A model of what flies besides dust.</summary>
    public string? Clod { get; init; }
    public Color ClodColour { get; set; } = Color.White;

    /// <summary>How loudly rubber slides on it, up to 1.</summary>
    public float Squeal { get; set; } = 0.7f;

    /// <summary>A share of the tyres' own. Vehicles that say for themselves how they like this world don't ask here.</summary>
    public float Grip { get; set; } = 1;
}
