// The data of the land behind the track, and of everything that grows, stands or flies there.
using System.Numerics;
using System.Text.Json.Serialization;
using Engine;

namespace BobbleRally;

/// <summary>The land behind the track.</summary>
/// <param name="Colours">The name of a column in the palette, whose colours follow each other by height.</param>
/// <param name="Top">The height over which these colours are spread.</param>
public sealed record LandData(string Colours, float Top, HillShape Hills)
{
    /// <summary>How far below the track the first colour begins.</summary>
    public float Foot { get; init; }

    /// <summary>The colours lie in sharp layers, like those of rock.</summary>
    public bool HasLayers { get; init; }

    /// <summary>How much the colour varies at the same height, as on meadows.</summary>
    public float Patches { get; set; } = 0.14f;

    /// <summary>Meadows beside the track are mown in dark and light swathes. These are their places in the colours; without them, nobody mows.</summary>
    public Vector2 Swathes { get; set; }

    /// <summary>How much steeper hills look to the light than they are. More gives even low dunes a light and a shaded side.</summary>
    public float Relief { get; set; } = 1;

    /// <summary>The height of the land above the longer slopes of the track.</summary>
    public float Level { get; init; }

    /// <summary>The height above the road where the land meets the track.</summary>
    public float EdgeHeight { get; set; } = 0.1f;

    /// <summary>The distance over which the land changes from the height of the track to its own.</summary>
    public float EdgeWidth { get; set; } = 6.6f;

    /// <summary>How deep the surface of lakes and rivers lies below the land.</summary>
    public float WaterDepth { get; set; } = 4.4f;

    /// <summary>How far rivers wind to either side.</summary>
    public float Winding { get; set; } = 5;

    /// <summary>
    /// The banks of rivers that flow out from under the track: where they begin to rise and where they end. Both are shares of the
    /// river's width, measured from its middle.
    /// </summary>
    public Vector2 Banks { get; set; } = new(0.33f, 0.92f);
}

/// <summary>Plants or things that are scattered over the land.</summary>
/// <param name="Model">Its name in content/models.</param>
/// <param name="Near">The least distance behind the middle of the track.</param>
/// <param name="Far">The greatest distance behind the middle of the track.</param>
/// <param name="Density">How many there are on 100 square units.</param>
/// <param name="Smallest">The least scale.</param>
/// <param name="Largest">The greatest scale.</param>
/// <param name="Clumping">0 spreads them evenly, and 1 puts them only in the thick of the woods.</param>
/// <param name="Turn">How far they are turned at random, in degrees to either side.</param>
/// <param name="ShadowModel">A simpler model that is used for the shadow.</param>
/// <param name="Shade">Half the width of the dark spot below it, for scale 1. Used where there are no real shadows.</param>
/// <param name="Woods">The share of the track beside which it grows. The view is open elsewhere.</param>
/// <param name="Root">Half the width of its foot, for scale 1. It is placed so that the whole foot is in the ground.</param>
/// <param name="Variety">How much they differ in their tint and in how slender they are, from 0 to 1.</param>
/// <param name="Stand">
/// For woods in the distance, which have a clear edge and open meadows between them: which part of them it grows in. X is the share of the land that lies
/// further within, and Y the share with this part. So 0 and 0.3 is the heart of large woods, and 0.3 and 0.4 a belt around it.
/// </param>
/// <param name="Grove">
/// For trees beside the track: which part of it they grow in, as two shares. Kinds whose parts lie apart never grow through each other's crowns.
/// </param>
public sealed record GrowthData(
    string Model, float Near, float Far, float Density, float Smallest, float Largest,
    float Clumping = 0, float Turn = 180, string? ShadowModel = null, float Shade = 0, float Woods = 1, float Root = 0.35f,
    float Variety = 0, Vector2? Stand = null, Vector2? Grove = null)
{
    /// <summary>One stands on the top of each round hill before the river, with nothing else around it.</summary>
    public bool IsAlone { get; init; }

    /// <summary>Little is seen of them, or only in jumps, so they aren't there without a graphics card.</summary>
    public bool IsLuxury { get; init; }

    /// <summary>A simpler model that stands in its place without a graphics card.</summary>
    public string? PlainModel { get; init; }
}

/// <summary>A patchwork on the hills behind the track, such as fields. Between them, the land is as everywhere.</summary>
/// <param name="Models">Their names in content/models. Each is as large as a field.</param>
/// <param name="Near">The distance behind the middle of the track at which the first row begins.</param>
/// <param name="Rows">How many rows there are, one behind the other.</param>
/// <param name="Size">Of a field, with the path around it: along the track, and away from it.</param>
/// <param name="Share">The share of the land that has some.</param>
/// <param name="Climb">How much the land has to rise behind each: on flat land or behind a crest, one would see only the edge of a field.</param>
/// <param name="Scale">Of the models.</param>
/// <param name="AreOnKnolls">One lies on the near side of each round hill before the river, instead of side by side.</param>
public sealed record FieldData(
    string[] Models, float Near, int Rows, Vector2 Size, float Share, float Climb = float.MinValue, float Scale = 1, bool AreOnKnolls = false);

/// <summary>A sight beside the track, such as a mill.</summary>
/// <param name="Model">Its name in content/models.</param>
/// <param name="Near">The least distance behind the middle of the track.</param>
/// <param name="Far">The greatest distance behind the middle of the track.</param>
/// <param name="Height">The height above the land, for flying sights.</param>
/// <param name="Room">The distance around it in which nothing grows.</param>
/// <param name="Sails">The model of a part that turns, such as sails.</param>
/// <param name="Hub">The place of that part's centre.</param>
/// <param name="Turn">How far the sight is turned, in degrees.</param>
/// <param name="IsAfloat">It floats on the river.</param>
public sealed record LandmarkData(
    string Model, float Near, float Far, float Scale = 1, float Height = 0, float Room = 0, string? Sails = null, Vector3 Hub = default,
    float Turn = 0, bool IsAfloat = false)
{
    /// <summary>How fast the sails turn, in degrees per second.</summary>
    public float Pace { get; set; } = 24;

    /// <summary>For parts that swing instead of turning, such as an arm: how far they go to either side, in degrees.</summary>
    public float Swing { get; init; }

    /// <summary>The part turns about a vertical axis, like a carousel.</summary>
    public bool IsCarousel { get; init; }

    /// <summary>Of a bridge: half its length, and the height of its deck, both for scale 1.</summary>
    public Vector2? Deck { get; init; }

    /// <summary>Models that may stand there instead: each track has one of them, so that not every cottage is the same.</summary>
    public string[] Others { get; set; } = [];

    public LandmarkData ByTurns(int turn) => turn % (Others.Length + 1) is > 0 and var other ? this with { Model = Others[other - 1] } : this;

    /// <summary>The sight is so far away that a nearer one may stand before it.</summary>
    internal bool IsFarOff => Far >= k_farOff;
    private const float k_farOff = 45;
}

/// <summary>A railway bridge along the whole track.</summary>
/// <param name="Piece">The name of one piece in content/models. Its top has to be at height 0.</param>
/// <param name="Length">The length of a piece.</param>
/// <param name="Depth">The distance behind the middle of the track.</param>
/// <param name="Height">The height above the longer slopes of the track.</param>
/// <param name="Legs">How far its legs reach below the top.</param>
/// <param name="IsInStreet">It runs between houses, and the air that lies before them lies before it, too.</param>
public sealed record RailwayData(
    string Piece, float Length, float Depth, float Height, float Legs, TravellerData Train, bool IsInStreet = false);

/// <summary>A train or a boat that moves along the track.</summary>
/// <param name="Cars">Their names in content/models, with the first car first.</param>
/// <param name="Speed">The speed to the right.</param>
/// <param name="Spacing">The distance from one to the next, which has to be wider than the picture.</param>
/// <param name="Depth">The distance behind the middle of the track.</param>
/// <param name="Height">The height above the longer slopes of the track, or above the water.</param>
/// <param name="Length">The length of a car.</param>
/// <param name="IsAfloat">It floats on the river.</param>
public sealed record TravellerData(
    string[] Cars, float Speed, float Spacing, float Depth = 0, float Height = 0, float Length = 0, float Scale = 1, bool IsAfloat = false);

/// <summary>Birds that fly along the track.</summary>
/// <param name="Bird">The name of the body in content/models.</param>
/// <param name="Speed">The speed to the right.</param>
/// <param name="Spacing">The distance from one flock to the next.</param>
/// <param name="Depth">The distance behind the middle of the track.</param>
/// <param name="Height">The height above the longer slopes of the track.</param>
/// <param name="Beats">How often the wings beat per second.</param>
public sealed record FlockData(string Bird, string Wings, float Speed, float Spacing, float Depth, float Height, float Beats, float Scale = 1);

/// <summary>An animal or a person beside the track that looks up when a vehicle comes by.</summary>
/// <param name="Model">The name of the body in content/models.</param>
/// <param name="Head">The name of the moving part.</param>
/// <param name="Neck">The place of the head while it looks up.</param>
/// <param name="Near">The least distance behind the middle of the track.</param>
/// <param name="Far">The greatest distance behind the middle of the track.</param>
/// <param name="Spacing">The distance between two of them along the track.</param>
/// <param name="Bow">How far the head hangs down the rest of the time, in degrees.</param>
/// <param name="Sunk">How much lower the head is then.</param>
/// <param name="Hop">How high the head hops for joy.</param>
public sealed record OnlookerData(
    string Model, string Head, Vector3 Neck, float Near, float Far, float Spacing, float Scale = 1, float Bow = 0, float Sunk = 0, float Hop = 0);

/// <summary>An attraction that belongs to the race, right behind the far lane: a few things, or spectators.</summary>
/// <param name="Models">Their names in content/models. They take turns from left to right.</param>
/// <param name="Apart">The distance from one to the next along the road.</param>
/// <param name="Fewest">The least number.</param>
/// <param name="Most">The greatest number.</param>
public sealed record TracksideData(string[] Models, float Apart, int Fewest, int Most)
{
    public TracksidePlace Stands { get; init; }

    /// <summary>The distance behind the middle of the track.</summary>
    public float Depth { get; set; } = 6.3f;

    public float Scale { get; set; } = 1;

    /// <summary>They lie on the slope instead of standing upright.</summary>
    public bool Leans { get; init; }

    /// <summary>In each place there are two, three or five of them, close together and of different sizes.</summary>
    public bool IsCrowd { get; init; }

    /// <summary>How high they hop for joy when a vehicle comes.</summary>
    public float Hop { get; init; }

    /// <summary>Toys sit there, who spend the day beside the road.</summary>
    public bool HasGuests { get; init; }

    /// <summary>The model of a rope from each to the next.</summary>
    public string? Rope { get; init; }

    /// <summary>The one that hangs there after dark, if it is another.</summary>
    public string? RopeAtNight { get; init; }

    /// <summary>The height at which the rope is tied.</summary>
    public float Top { get; init; }
}

[JsonConverter(typeof(NameText<TracksidePlace>))]
public enum TracksidePlace
{
    /// <summary>Anywhere beside the road.</summary>
    Road,

    /// <summary>On the way up to a crest.</summary>
    Climb,

    /// <summary>On a crest, where everybody sees it who drives up.</summary>
    Crest,
}

/// <summary>Groups of mountains, towers or clouds before the sky, or dunes before these.</summary>
/// <param name="Models">Their names in content/models. They take turns from left to right. The highest is one unit high.</param>
/// <param name="Depth">The distance behind the middle of the track.</param>
/// <param name="Spacing">The distance from one to the next.</param>
/// <param name="Lowest">The least height.</param>
/// <param name="Sunk">How deep they stand in the land. Less than 0: they rise from it on their rubble.</param>
/// <param name="Width">The width as a share of the height.</param>
/// <param name="Turn">How far they are turned towards the camera, which looks ahead along the road, in degrees.</param>
/// <param name="Haze">How much of the air lies before them. With more than 1, they look further away than they are.</param>
/// <param name="Lift">How much sunlight they have at least, from 0 to 1: the shadows of clouds turn dunes grey.</param>
/// <param name="HasSnow">They are mountains with snow, which stays white in the distance and at night.</param>
/// <param name="HasRooms">They are towers, whose windows are lit at night.</param>
public sealed record SkylineData(
    string[] Models, float Depth, float Spacing, float Lowest, float Highest, float Sunk,
    float Width = 1, float Turn = 0, float Haze = 1, float Lift = 0.2f, bool HasSnow = false, bool HasRooms = false);

/// <summary>Something in the front of the ground, such as a burrow or a buried toy. Kinds that come first in the list get their places first.</summary>
/// <param name="Model">Its name in content/models.</param>
/// <param name="Spacing">The average distance along the track.</param>
/// <param name="Shallowest">The least depth below the road.</param>
/// <param name="Smallest">The least scale.</param>
/// <param name="Turn">How far it is turned at random, in degrees to either side.</param>
/// <param name="Room">The room that it needs to each side, for scale 1. Things with 0 may overlap others.</param>
/// <param name="Climb">The least slope of the track above it: less than 0 where it may fall.</param>
/// <param name="Out">How far it sticks out of the ground.</param>
/// <param name="Lift">The least brightness from 0 to 1, for things that are lit from inside.</param>
/// <param name="IsCut">It lies behind the ground's front, as a cave does, and is seen through it.</param>
public sealed record BuriedData(
    string Model, float Spacing, float Shallowest, float Deepest, float Smallest, float Largest,
    float Turn = 50, float Room = 0, float Climb = 0, float Out = 0, float Lift = 0, bool IsCut = false);

/// <param name="Depth">The distance behind the middle of the track.</param>
/// <param name="Jitter">How much further back some of them stand.</param>
/// <param name="Turn">How far they are turned, in degrees.</param>
public sealed record RowData(MemberData[] Members, float Depth, float Jitter = 0, float Scale = 1, float Turn = 0)
{
    /// <summary>They are houses, whose windows are lit at night.</summary>
    public bool HasRooms { get; init; }

    /// <summary>Little is seen of them behind the others, so they aren't there without a graphics card.</summary>
    public bool IsLuxury { get; init; }

    /// <summary>Where a lamp glows in the dark on members of the first kind. Null for none.</summary>
    public Vector3? Light { get; init; }

    /// <summary>Huge signs for roofs, which take turns. They are so far apart that a picture shows one at most. Null for none.</summary>
    public string[]? Signs { get; init; }
}

/// <param name="Model">Its name in content/models.</param>
/// <param name="Width">The room that it needs along the track.</param>
/// <param name="Wall">The height up to which it is solid. What is hidden behind it isn't drawn.</param>
/// <param name="Sign">Where a sign stands on its roof. Null if there is no room for one.</param>
public sealed record MemberData(string Model, float Width, float Wall = 0, Vector3? Sign = null);
