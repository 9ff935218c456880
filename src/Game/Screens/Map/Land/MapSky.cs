using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>The light on the map. Each world has its own hour, and the light changes gradually between two worlds.</summary>
internal sealed class MapSky : Component
{
    // Near the middle of a world, the camera can move without changing the light.
    private const float k_rest = 0.12f;

    public static readonly Air Day = new()
    {
        ToSun = new(-0.62f, 0.78f, -0.42f), Sun = Color.Rgb(0xfff0cc), SunPower = 2.05f, Sky = Color.Rgb(0xa6d2ff), SkyPower = 0.75f,
        Horizon = Color.Rgb(0xeaf2ee), Ground = Color.Rgb(0x8d9a5c), GroundPower = 0.5f, Fog = Color.Rgb(0xcfe8f5), FogStart = 44, FogReach = 120,
        SkyTop = Color.Rgb(0x3d9df0), SkyLow = Color.Rgb(0xd9f1fb), SkyStart = -0.02f, SkyHeight = 0.2f, SunDisc = -Vector3.UnitZ,
    };

    private MapCamera m_camera = null!;
    private Air[] m_hours = [];
    private Atmosphere? m_sky;
    private float m_shown = -1;

    public Air Air { get; private set; } = Day;

    /// <param name="hours">The light of each world.</param>
    public static MapSky AddTo(SceneObject land, MapCamera camera, Air[] hours)
    {
        var sky = land.Add<MapSky>();
        sky.m_camera = camera;
        sky.m_hours = hours;
        return sky;
    }

    /// <summary>Creates a new sky each time, as the newest of several skies is used.</summary>
    public void Open(float shadowsUpTo)
    {
        m_sky = World.Create("Sky", Owner).Add<Atmosphere>();
        m_sky.Air = Air;
        m_sky.Shadows = new ShadowArea { Distance = shadowsUpTo };
    }

    public void Close()
    {
        if (m_sky.IsAlive()) m_sky.Owner.Destroy();
    }

    /// <summary>Updates the light to the camera's place.</summary>
    public void Refresh()
    {
        float place = Math.Clamp(m_camera.Place / MapRoad.WorldWidth, 0, m_hours.Length - 1);
        int world = Math.Min((int)(place + k_rest), m_hours.Length - 1);
        float way = Math.Clamp((place - world - k_rest) / (1 - 2 * k_rest), 0, 1);
        if (world + way == m_shown) return;
        m_shown = world + way;
        Air = way == 0 ? m_hours[world] : Air.Blend(m_hours[world], m_hours[Math.Min(world + 1, m_hours.Length - 1)], Ease.SineInOut(way));
        if (m_sky.IsAlive()) m_sky.Air = Air;
    }
}
