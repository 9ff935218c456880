// Values of the land behind the track, and of what grows, stands and flies there.
using System.Numerics;

namespace BobbleRally;

/// <summary>The land behind the track.</summary>
/// <param name="Colours">The palette's colours by height.</param>
/// <param name="Top">From the height that takes the first of them to that which takes the last.</param>
public sealed record LandData(string Colours, float Top, HillShape Hills)
{
    /// <summary>How far below the track the first colour lies.</summary>
    public float Foot { get; init; }

    /// <summary>Its colours lie in sharp layers, as those of rock do.</summary>
    public bool HasLayers { get; init; }

    /// <summary>How much the colours differ between places of one height, as meadows do.</summary>
    public float Patches { get; set; } = 0.14f;

    /// <summary>Above the track's longer slopes, which the land follows.</summary>
    public float Level { get; init; }

    /// <summary>Beside the track, above the driving line.</summary>
    public float EdgeHeight { get; set; } = 0.1f;

    /// <summary>From the ground's far edge to where the land goes its own way.</summary>
    public float EdgeWidth { get; set; } = 6.6f;

    /// <summary>Of lakes and rivers, below the land.</summary>
    public float WaterDepth { get; set; } = 4.4f;

    /// <summary>How far rivers wind to either side.</summary>
    public float Winding { get; set; } = 5;

    /// <summary>
    /// Where the banks of rivers that come out under the track rise, from their foot to their top: shares of a river's width from its middle.
    /// </summary>
    public Vector2 Banks { get; set; } = new(0.33f, 0.92f);
}

/// <summary>What grows, stands or lies in the land.</summary>
/// <param name="Model">In content/models.</param>
/// <param name="Near">Distance behind the middle of the track, from here...</param>
/// <param name="Far">...to here.</param>
/// <param name="Density">In 100 square units.</param>
/// <param name="Smallest">Scale.</param>
/// <param name="Largest">Scale.</param>
/// <param name="Clumping">0 everywhere, up to 1 only in the thick of the woods.</param>
/// <param name="Turn">Degrees to either side.</param>
/// <param name="ShadowModel">A plainer one whose shadow serves as well.</param>
/// <param name="Shade">Half the width of the shade under it, for size 1, where there are no real shadows.</param>
/// <param name="Woods">Share of the way along the track where it stands. Between these woods the view is open.</param>
/// <param name="Root">Half the width of its foot, for size 1: all of it stands in the ground.</param>
public sealed record GrowthData(
    string Model, float Near, float Far, float Density, float Smallest, float Largest,
    float Clumping = 0, float Turn = 180, string? ShadowModel = null, float Shade = 0, float Woods = 1, float Root = 0.35f);

/// <summary>A sight that one remembers.</summary>
/// <param name="Model">In content/models.</param>
/// <param name="Near">Distance behind the middle of the track, from here...</param>
/// <param name="Far">...to here.</param>
/// <param name="Height">Above the land, for what flies.</param>
/// <param name="Room">Around it nothing grows.</param>
/// <param name="Sails">A model that turns before it.</param>
/// <param name="Hub">The middle of the sails.</param>
/// <param name="Turn">Degrees.</param>
/// <param name="IsAfloat">On the river, wherever that runs.</param>
public sealed record LandmarkData(
    string Model, float Near, float Far, float Scale = 1, float Height = 0, float Room = 0, string? Sails = null, Vector3 Hub = default,
    float Turn = 0, bool IsAfloat = false)
{
    /// <summary>Of the sails, in degrees a second.</summary>
    public float Pace { get; set; } = 24;

    /// <summary>Sails that only rock, as an arm does, go so many degrees to either side.</summary>
    public float Swing { get; init; }

    /// <summary>They turn as a carousel does, and not as a windmill.</summary>
    public bool IsCarousel { get; init; }

    /// <summary>Something nearer may stand in the same place of the way.</summary>
    internal bool IsFarOff => Far >= k_farOff;
    private const float k_farOff = 45;
}

/// <summary>A bridge of equal pieces for trains, along the whole track.</summary>
/// <param name="Piece">In content/models, with its top at height 0.</param>
/// <param name="Length">Of a piece.</param>
/// <param name="Depth">Distance behind the middle of the track.</param>
/// <param name="Height">Above the track's longer slopes.</param>
/// <param name="Legs">How far below its top it reaches.</param>
public sealed record RailwayData(string Piece, float Length, float Depth, float Height, float Legs, TravellerData Train);

/// <summary>A train, a flock or a boat on its way along the track.</summary>
/// <param name="Cars">In content/models, the first ahead.</param>
/// <param name="Speed">To the right.</param>
/// <param name="Spacing">From one to the next: more than is ever in the picture.</param>
/// <param name="Depth">Distance behind the middle of the track.</param>
/// <param name="Height">Above the track's longer slopes, or above the water.</param>
/// <param name="Length">Of a car.</param>
/// <param name="Beats">Of wings, in a second.</param>
/// <param name="IsAfloat">On the river, wherever that runs.</param>
public sealed record TravellerData(
    string[] Cars, float Speed, float Spacing, float Depth = 0, float Height = 0, float Length = 0, float Scale = 1, float Beats = 0, bool IsAfloat = false);

/// <summary>Somebody who stands beside the track, and looks up when a vehicle comes by.</summary>
/// <param name="Model">In content/models.</param>
/// <param name="Head">What of it moves.</param>
/// <param name="Neck">Where that is while it looks up.</param>
/// <param name="Near">Distance behind the middle of the track, from here...</param>
/// <param name="Far">...to here.</param>
/// <param name="Spacing">Along the track.</param>
/// <param name="Bow">How far the head hangs down otherwise, in degrees.</param>
/// <param name="Sunk">How much lower it is then.</param>
/// <param name="Hop">How high it hops for joy.</param>
public sealed record OnlookerData(
    string Model, string Head, Vector3 Neck, float Near, float Far, float Spacing, float Scale = 1, float Bow = 0, float Sunk = 0, float Hop = 0);

/// <summary>A row of mountains at the horizon.</summary>
/// <param name="Models">In content/models, one unit high.</param>
/// <param name="Depth">Distance behind the middle of the track.</param>
/// <param name="Spacing">From one to the next.</param>
/// <param name="Lowest">Their height.</param>
/// <param name="Sunk">How deep they stand in the land.</param>
/// <param name="Gaps">Share of them that is left out.</param>
/// <param name="Width">As a share of their height.</param>
public sealed record RangeData(string[] Models, float Depth, float Spacing, float Lowest, float Highest, float Sunk, float Gaps = 0, float Width = 1);

/// <summary>What looks out of the front of the ground, or lives in it. The first in the list are laid first.</summary>
/// <param name="Model">In content/models.</param>
/// <param name="Spacing">Along the track, on average.</param>
/// <param name="Shallowest">Below the driving line.</param>
/// <param name="Smallest">Scale.</param>
/// <param name="Turn">Degrees to either side.</param>
/// <param name="Room">To each side, for size 1. Only what has none may lie there too.</param>
/// <param name="Climb">Only where the track rises at least so steeply.</param>
/// <param name="Out">How far it stands out of the ground.</param>
/// <param name="Lift">Least light, 0 to 1, for what is lit from inside.</param>
public sealed record BuriedData(
    string Model, float Spacing, float Shallowest, float Deepest, float Smallest, float Largest,
    float Turn = 50, float Room = 0, float Climb = 0, float Out = 0, float Lift = 0);

/// <param name="Spacing">Along the track.</param>
/// <param name="Lowest">Above the plain.</param>
public sealed record CloudData(float Near, float Far, float Spacing, float Lowest, float Highest, float Smallest, float Largest);

/// <param name="Depth">Distance behind the middle of the track.</param>
/// <param name="Jitter">How much further back some stand.</param>
/// <param name="Turn">Degrees.</param>
public sealed record RowData(MemberData[] Members, float Depth, float Jitter = 0, float Scale = 1, float Turn = 0);

/// <param name="Model">In content/models.</param>
/// <param name="Width">The room it takes along the track.</param>
/// <param name="Wall">Up to this height nobody looks through it. What it hides isn't drawn.</param>
public sealed record MemberData(string Model, float Width, float Wall = 0);
