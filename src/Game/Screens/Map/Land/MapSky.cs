using Engine;

namespace BobbleRally;

/// <summary>The light on the map. Each world has its own hour, and the light changes gradually between two worlds.</summary>
internal sealed class MapSky : Component
{
    // Near the middle of a world, the camera can move without changing the light.
    private const float k_rest = 0.12f;

    public static readonly Air Day = new()
    {
        ToSun = new(-0.8f, 0.52f, -0.4f), Sun = Color.Rgb(0xffdfa4), SunPower = 2.8f, Sky = Color.Rgb(0xa8bcff), SkyPower = 1.2f,
        Horizon = Color.Rgb(0xffe8cc), Ground = Color.Rgb(0xa08660), GroundPower = 0.6f, Fog = Color.Rgb(0xf4d8d0), FogStart = 34, FogReach = 60,
        SkyTop = Color.Rgb(0x2c80d8), SkyMiddle = Color.Rgb(0x9cccec), SkyLow = Color.Rgb(0xffe6b4), SkyStart = -0.02f, SkyHeight = 0.2f,
        Glow = Color.Rgb(0xfff0c0), SunDisc = new(-0.17f, 0.085f, 1),
    };

    /// <summary>By day sand glows, and the road stands out from all land.</summary>
    private static readonly PaletteColours s_colours = new()
    {
        Plain = { ["sand"] = Color.Rgb(0xf2ac58), ["dirt"] = Color.Rgb(0xa0683e), ["cactus"] = Color.Rgb(0x5ca054), ["grass"] = Color.Rgb(0x78b848) },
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
        m_sky.Colours = s_colours;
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
