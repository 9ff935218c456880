using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>
/// How a vehicle looks. Places are in the space of the body's model, whose origin lies between the axles; x points forwards and z away
/// from the viewer.
/// </summary>
/// <param name="Origin">Of the body's model, in the space of the shells.</param>
public sealed record VehicleArt(string Body, string Wheel, string Axle, Vector2 Origin)
{
    public float Scale { get; set; } = 1;

    /// <summary>From the middle to a visible wheel.</summary>
    public float HalfWidth { get; set; } = 0.8f;

    /// <summary>The antenna stands on the side towards the camera.</summary>
    public float AntennaDepth { get; set; } = -0.45f;

    /// <summary>The colour of the palette that the body's paint was modelled in.</summary>
    public string ModelledIn { get; set; } = "red";
    public Color Paint { get; set; } = Color.Rgb(0xd8322a);
    public Color SuperchargedPaint { get; set; } = Color.Rgb(0x7b4fd0);

    /// <summary>What becomes metal when the vehicle is honoured, by its colours in the palette: up to two of the body, up to three of the wheels.</summary>
    public string[] Trim { get; set; } = ["chrome"];
    public string[] Rims { get; set; } = ["chrome"];

    /// <summary>Where the middle of the jets stands once it is supercharged, in the space of the body.</summary>
    public Vector2 Jets { get; set; } = new(-1.9f, 1);

    /// <summary>Where the spokes of its wheels melt: degrees a second. 0 for those that have none.</summary>
    public float BlurSpeed { get; set; } = 600;

    /// <summary>Shafts to both axles.</summary>
    public string? UnderCarriage { get; init; }

    /// <summary>The track of a tank: it runs around all wheels of a side.</summary>
    public string? Track { get; init; }

    /// <summary>For the front right corner; the others have the same, unless a rod names its axle.</summary>
    public RodData[] Rods { get; set; } = [];

    /// <summary>Beside springs that no body covers.</summary>
    public bool ShowsAxles => Rods.Any(static rod => rod.IsBare);

    /// <summary>Where the pipes end.</summary>
    public Vector3[] Exhausts { get; set; } = [];

    /// <summary>Where they blow: backwards, unless the mascot sits there.</summary>
    public Vector3 ExhaustsBlow { get; set; } = new(-1, 0.12f, 0);

    /// <summary>How long their flames are, as a share of the usual length. Flames that pass before the vehicle would hide it.</summary>
    public float ExhaustsReach { get; set; } = 1;

    /// <summary>What an explosion throws out besides body and wheels.</summary>
    public PieceData[] Pieces { get; set; } = [];
}

/// <summary>An arm or a shock absorber between body and axle.</summary>
/// <param name="Upper">A model of length 1 that hangs from the body.</param>
/// <param name="Foot">Seen from the middle of the axle.</param>
public sealed record RodData(string Upper, Vector3 Top, Vector3 Foot)
{
    /// <summary>A model of length 1 that stands on the axle and is pressed together: the spring.</summary>
    public string? Lower { get; init; }

    /// <summary>The only axle that has the rod, on both sides. The first axle is 0.</summary>
    public int? Axle { get; init; }

    /// <summary>Seen as well as the body, instead of hidden behind a wheel.</summary>
    public bool IsBare { get; init; }
}

public sealed record PieceData(string Model, Vector3 Place);
