// The place that the map shows: all worlds side by side on one hillside, with a road through them. It lies far above every track, and has a
// camera and a light of its own. A world is built when the camera first comes near it.
//   MapRoad     where the road runs
//   MapGround   how high the land lies
//   MapWorld    what one world is made of
//   MapTruck    the player's vehicle
using System.Numerics;
using Engine;

namespace BobbleRally;

public sealed class MapLand : Component
{
    // Small enough for the sun's shadows to reach from one end of a world to the other.
    private const float k_scale = 0.4f, k_seen = 108;

    private static readonly Vector3 s_place = new(0, 1000, 0);

    private static readonly Air s_day = new()
    {
        ToSun = new(-0.62f, 0.78f, -0.42f), Sun = Color.Rgb(0xfff0cc), SunPower = 2.05f, Sky = Color.Rgb(0xa6d2ff), SkyPower = 0.75f,
        Horizon = Color.Rgb(0xeaf2ee), Ground = Color.Rgb(0x8d9a5c), GroundPower = 0.5f, Fog = Color.Rgb(0xcfe8f5), FogStart = 44, FogReach = 120,
        SkyTop = Color.Rgb(0x3d9df0), SkyLow = Color.Rgb(0xd9f1fb), SkyStart = -0.02f, SkyHeight = 0.2f, SunDisc = -Vector3.UnitZ,
    };

    private MapWorld?[] m_worlds = [];
    private MapLandData[] m_lands = [];
    private MapGround m_ground = null!;
    private MapTruck? m_truck;
    private Truck? m_driven;
    private float m_reached = -1;

    internal MapCamera Camera { get; private set; } = null!;

    private SceneObject? m_sky;

    /// <summary>One world for each of these, from left to right. It is laid once, and seen after <see cref="Open"/>.</summary>
    public static MapLand Lay(World world, IEnumerable<EnvironmentType> environments) => world.Create("MapLand", owner =>
    {
        var land = owner.Add<MapLand>();
        (owner.LocalPose, owner.IsKept) = (new Pose(s_place, Quaternion.Identity, new Vector3(k_scale)), true);
        land.m_lands = [.. environments.Select(environment => FindData(world, environment))];
        land.m_worlds = new MapWorld?[land.m_lands.Length];
        land.m_ground = new MapGround(land.m_lands.Length);
        land.Camera = MapCamera.AddTo(owner);
    }).Require<MapLand>();

    /// <summary>With a new sky each time: of several, the newest counts.</summary>
    public void Open()
    {
        Owner.SetActive(true);
        m_sky = World.Create("Sky", owner =>
        {
            var sky = owner.Add<Atmosphere>();
            (sky.Air, sky.Shadows) = (s_day, new ShadowArea { Distance = 82 * k_scale });
        }, Owner);
    }

    public void Close()
    {
        if (m_sky.IsAlive()) m_sky.Destroy();
        Owner.SetActive(false);
    }

    /// <summary>In the world's space.</summary>
    public Vector3 PlaceOf(float mark) => Owner.Pose.ToWorld(m_ground.At(MapRoad.At(mark, m_worlds.Length)));

    public float XOf(float mark) => MapRoad.At(mark, m_worlds.Length).X;

    /// <summary>Up to here the player has come.</summary>
    public void ShowProgress(float mark, bool atOnce)
    {
        m_reached = mark;
        foreach (var world in m_worlds) world?.Dashes.Light(mark, atOnce);
    }

    /// <summary>The player's vehicle goes to the stage at this mark.</summary>
    public void DriveTo(float mark, Truck truck, bool atOnce)
    {
        if (truck != m_driven)
        {
            if (m_truck.IsAlive()) m_truck.Owner.Destroy();
            (m_truck, m_driven, atOnce) = (MapTruck.AddTo(Owner, m_ground, m_worlds.Length, truck), truck, true);
        }
        m_truck!.DriveTo(mark, atOnce);
    }

    /// <summary>Gates that have opened let their barriers go up.</summary>
    public void UpdateGates()
    {
        foreach (var gate in Owner.FindAllBelow<UIMapSetUnlockItem>()) gate.UpdatePanel();
    }

    /// <summary>Builds what the camera is about to see, and puts away what it has left behind.</summary>
    public void Refresh()
    {
        for (int i = 0; i < m_worlds.Length; i++)
        {
            float middle = i * MapRoad.WorldWidth;
            bool isNear = MathF.Min(MathF.Abs(Camera.Place - middle), MathF.Abs(Camera.Target - middle)) < k_seen;
            if (isNear && m_worlds[i] == null) Build(i);
            if (m_worlds[i] is { } world && world.Owner.IsSwitchedOn != isNear) world.Owner.SetActive(isNear);
        }
    }

    protected override void OnFrame() => Refresh();

    private void Build(int number)
    {
        m_worlds[number] = MapWorld.AddTo(Owner, m_ground, m_lands[number], number, m_worlds.Length);
        m_worlds[number]!.Dashes.Light(m_reached, atOnce: true);
    }

    private static MapLandData FindData(World world, EnvironmentType environment)
    {
        string path = $"maps/{environment.Name}";
        return world.Resources.Has<MapLandData>(path) ? world.Resources.Find<MapLandData>(path)! : new MapLandData("grass");
    }
}
