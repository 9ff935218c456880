using Engine;

namespace BobbleRally;

/// <summary>Daylight in the whole room, or only a lamp over the turntable while something is presented there.</summary>
internal sealed class GarageLight : Component
{
    private const float k_glide = 0.35f;

    private static readonly Air s_day = new()
    {
        ToSun = new(-0.45f, 1, -0.62f), Sun = Color.Rgb(0xfff0d4), SunPower = 2.1f, Sky = Color.Rgb(0xb9ccff), SkyPower = 0.62f,
        Horizon = Color.Rgb(0xfff2dc), Ground = Color.Rgb(0x8f7a72), GroundPower = 0.62f, Fog = Color.Rgb(0x9ad8ff), FogStart = 28, FogReach = 9,        // only outside: the sky behind the door
    };

    // In a brighter lamp, the turntable's white top and the floor would burn out.
    private static readonly Air s_lamp = s_day with { SunPower = 2, SkyPower = 0.5f };

    // The room alone, so they are finer than on a track.
    private static readonly ShadowArea s_shadows = new() { Size = 11, Distance = 11.5f };

    // The turntable alone: in the strong light of the lamp, coarse shadows would have teeth.
    private static readonly ShadowArea s_lampShadows = s_shadows with { Size = 5.5f, Texels = 2048 };

    private Atmosphere m_atmosphere = null!;
    private float m_share, m_speed;

    public bool IsLampOn { get; set; }

    protected override void OnCreated()
    {
        m_atmosphere = Owner.GetOrAdd<Atmosphere>();
        m_atmosphere.Air = s_day;
        m_atmosphere.Shadows = s_shadows;
    }

    protected override void OnFrame()
    {
        const float Invisible = 0.001f;
        float goal = IsLampOn ? 1 : 0;
        if (m_share == goal) return;
        m_atmosphere.Shadows = IsLampOn ? s_lampShadows : s_shadows;
        m_share = Damping.Step(m_share, goal, ref m_speed, k_glide, Time.RealDelta);
        if (MathF.Abs(m_share - goal) < Invisible) m_share = goal;
        m_atmosphere.Air = s_day with
        {
            SunPower = float.Lerp(s_day.SunPower, s_lamp.SunPower, m_share),
            SkyPower = float.Lerp(s_day.SkyPower, s_lamp.SkyPower, m_share),
        };
    }
}
