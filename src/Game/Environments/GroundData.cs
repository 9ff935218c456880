using Engine;

namespace BobbleRally;

/// <summary>How the ground acts on wheels, and what they throw up and leave behind.</summary>
/// <param name="Dust">The colour of the dust.</param>
/// <param name="Dustiness">How much dust there is, from 0 to 1.</param>
/// <param name="Skid">How dark the marks of sliding wheels are.</param>
public sealed record GroundData(Color Dust, float Dustiness, float Skid)
{
    /// <summary>The palette's colour of the road, which moods may change: its dust changes with it.</summary>
    public string? Road { get; init; }

    /// <summary>The model of what wheels throw up besides dust.</summary>
    public string? Clod { get; init; }
    public Color ClodColour { get; set; } = Color.White;

    /// <summary>How mottled its surface looks, from 0 to 1: earth more than masonry.</summary>
    public float Grain { get; set; } = 0.8f;

    /// <summary>The volume of sliding tyres on this ground, up to 1.</summary>
    public float Squeal { get; set; } = 0.7f;

    /// <summary>A factor for the grip of the tyres. Vehicles whose data has a grip for this world ignore it.</summary>
    public float Grip { get; set; } = 1;
}
