// The land that the map shows: all worlds side by side on a hillside, with a road through them. It is high above the track, and has its own
// camera and sky. A world is built when the camera first comes near it.
//   MapRoad     where the road runs
//   MapGround   how high the land lies
//   MapWorld    the things in one world
//   MapSky      the light, which changes on the way from world to world
//   MapTruck    the player's vehicle
using System.Numerics;
using Engine;

namespace BobbleRally;

public sealed class MapLand : Component
{
    // Small enough for the sun's shadows to reach from one end of a world to the other.
    private const float k_scale = 0.4f, k_seen = 108;

    private static readonly Vector3 s_place = new(0, 1000, 0);

    private MapWorld?[] m_worlds = [];
    private MapLandData[] m_lands = [];
    private MapGround m_ground = null!;
    private MapTruck? m_truck;
    private Truck? m_driven;
    private float m_reached = -1;

    internal MapCamera Camera { get; private set; } = null!;
    internal MapSky Sky { get; private set; } = null!;

    /// <summary>Creates one world for each set, from left to right. The land is built only once, and becomes visible with <see cref="Open"/>.</summary>
    public static MapLand Lay(World world) => world.Create("MapLand", owner =>
    {
        var land = owner.Add<MapLand>();
        owner.LocalPose = new Pose(s_place, Quaternion.Identity, new Vector3(k_scale));
        owner.IsKept = true;
        land.m_lands = [.. Game.SetLibrary.Sets.Take(Game.SetLibrary.NumberActiveSets + 1).Select(set => MapLandData.Of(world, set.Data))];
        land.m_worlds = new MapWorld?[land.m_lands.Length];
        land.m_ground = new MapGround(land.m_lands.Length);
        land.Camera = MapCamera.AddTo(owner);
        land.Sky = MapSky.AddTo(owner, land.Camera, [.. land.m_lands.Select(data => data.Air)]);
    }).Require<MapLand>();

    public void Open()
    {
        Owner.SetActive(true);
        Sky.Open(shadowsUpTo: 82 * k_scale);
    }

    public void Close()
    {
        Sky.Close();
        Owner.SetActive(false);
    }

    /// <summary>In world space.</summary>
    public Vector3 PlaceOf(float mark) => Owner.Pose.ToWorld(m_ground.At(MapRoad.At(mark, m_worlds.Length)));

    public float XOf(float mark) => MapRoad.At(mark, m_worlds.Length).X;

    /// <summary>Lights the road up to this mark, which the player has reached.</summary>
    public void ShowProgress(float mark, bool atOnce)
    {
        m_reached = mark;
        foreach (var world in m_worlds) world?.Dashes.Light(mark, atOnce);
    }

    /// <summary>Moves the player's vehicle to the stage at this mark.</summary>
    public void DriveTo(float mark, Truck truck, bool atOnce)
    {
        if (truck != m_driven)
        {
            if (m_truck.IsAlive()) m_truck.Owner.Destroy();
            m_truck = MapTruck.AddTo(Owner, m_ground, m_worlds.Length, truck);
            m_driven = truck;
            atOnce = true;
        }
        m_truck!.DriveTo(mark, atOnce);
    }

    /// <summary>Raises the barriers of gates that have opened.</summary>
    public void UpdateGates()
    {
        foreach (var gate in Owner.FindAllBelow<UIMapSetUnlockItem>()) gate.UpdatePanel();
    }

    /// <summary>Builds the worlds that are about to become visible, and hides those that the camera has left.</summary>
    public void Refresh()
    {
        Sky.Refresh();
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
}
