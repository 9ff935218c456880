using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>
/// A place beside the road where prizes, offers and vehicles are presented. What it is about chooses it, as with the ground of popups: gems are at
/// the mine, and a vehicle is in its own world.
/// </summary>
/// <param name="Name">Of its picture in content/pictures/worlds; those of a set's world are named after the set.</param>
/// <param name="Sight">Of its world: what stands behind the road. Empty: nothing.</param>
/// <param name="Aside">Where that can be seen between the toys and what they say.</param>
public sealed record Venue(string Name, string Environment, string Mood, string Sight, float Aside) : ISetting
{
    private const float k_reach = 60, k_ahead = 18, k_river = 25, k_middle = 1.4f;       // the last is that of the road: stands have room on both sides
    private const float k_shift = -6;       // of the road: no flowers at its near edge are cut off by a corner of the picture

    /// <summary>The corners of near things only: on hills, shade would look like dirt.</summary>
    public static readonly Vector2 Shade = new(24, 34);

    public static readonly Venue[] All =
    [
        new("SET_FOREST", "Forest", "ForestHighNoon", "castle", -19),
        new("SET_CANYON", "Canyon", "CanyonRedNoon", "arch", -6),
        new("SET_CITY", "City", "CityCherryBoulevard", "clocktower", -10),
        new("SET_NIGHT", "Forest", "ForestLanternFair", "fair", -9),
        new("SET_MINES", "Canyon", "CanyonCopperEvening", "pithead", -8),
        new("SET_LIGHTS", "City", "CityMidnightFireworks", "fair", -2),
        new("cottage", "Forest", "ForestBlossom", "cottage", -14),
        new("rain", "Forest", "ForestRainOnTheRoof", "mill", -17),
        new("snow", "Forest", "ForestFirstSnow", "village", -17),
        new("ridge", "Forest", "ForestOverTheRidge", "balloon", -5),
        new("autumn", "Forest", "ForestGoldenLeaves", "gramophone", -7),
        new("circus", "Forest", "ForestLongShadows", "bigtop", -8),
        new("oasis", "Canyon", "CanyonDesertBlooms", "oasis", -8),
        new("station", "Canyon", "CanyonGoldDust", "station", -3),
        new("works", "City", "CityLunchBreak", "crane", -10),
        new("lighthouse", "City", "CityDaybreak", "lighthouse", -5),
        new("stadium", "City", "CityStadium", "stadium", 1),
        new("market", "City", "CityOctoberPark", "market", -6),
    ];

    /// <summary>Where the road ends above a river, which leads the eye away. None: it goes on.</summary>
    public float? Brink { get; init; }

    public static Venue Of(string name) => Array.Find(All, venue => venue.Name == name) ?? All[0];

    /// <summary>Looks at the toys on a stage, with the place out of focus behind them: nothing there competes with them.</summary>
    public Camera Show(SceneObject stage, Pose eye, Blur behind)
    {
        var lens = stage.World.Create("Camera", _ => { }, stage, eye).Add<Camera>();
        lens.HasOutlines = lens.HasSmoothEdges = true;
        lens.Blur = behind;
        Build(stage, lens, floor: 0);
        return lens;
    }

    /// <summary>Lays the road and the land behind it, with its own light.</summary>
    public void Build(SceneObject stage, Camera eye, float floor)
    {
        var world = stage.World;
        LayRoad(stage, new Vector3(k_shift, floor, k_middle));
        var land = world.Create("Land", stage).Add<Scenery>();
        land.Owner.Position = new Vector3(0, 0, k_middle);
        land.Viewer = eye;
        land.Lay(Environment, new Level(stage.Position.Y + floor, Brink), MoodData.Find(world, Mood), new Journey(Sight == "" ? [] : [(Aside - k_ahead, Sight)], []));
        land.Owner.Require<Atmosphere>().CornerFade = Shade;
    }

    /// <param name="middle">Of the road.</param>
    internal void LayRoad(SceneObject stage, Vector3 middle)
    {
        var data = EnvironmentData.Find(stage.World, Environment)!;
        var theme = new TrackTheme(stage.World, Environment, data.Track!, data.Ground);
        float end = Brink - middle.X ?? k_reach;
        stage.World.Create("Road", road => theme.AddGround(road, -k_reach, k_reach + end), stage, Pose.At(middle));
        if (Brink != null) stage.World.Create("Brink", brink => Cliff.AddLook(brink, theme), stage, Pose.At(middle + end * Vector3.UnitX));
    }

    /// <summary>No race comes along here.</summary>
    private sealed class Level(float height, float? brink) : IGroundLine
    {
        public float Start => -k_reach;
        public float End => k_reach;
        public IReadOnlyList<(float From, float To)> Ravines { get; } = brink is { } left ? [(left, left + k_river)] : [];
        public float HeightAt(float x) => height;
        public bool HasRoomBeside(float x) => false;
    }
}
