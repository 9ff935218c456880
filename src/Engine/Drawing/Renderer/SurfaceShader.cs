using System.Numerics;

namespace Engine;

/// <summary>Colours what has a surface: from the palette, by the light of the air around it.</summary>
/// <param name="lamps">The columns of the palette that shine by themselves; the last one is that of panes.</param>
internal sealed class SurfaceShader(ShaderProgram program, Vector3 lamps) : IDisposable
{
    private const int k_paletteSlot = 1, k_shadowSlot = 2, k_mirrorSlot = 3;
    private const float k_spread = 0.22f;   // of the edges of shadows, as if the sun were a large lamp
    private const double k_tide = 3600;     // seconds until waves begin anew: a shader can't count for ever

    private Air? m_air;         // as it was when the shader was told of it
    private Look? m_look;
    private Vector3 m_toSun, m_toLandSun, m_sun, m_landSun;
    private float m_fill;

    public void Use() => program.Use();

    public void SetView(in View view, Atmosphere atmosphere, uint palette, ShadowMap? shadows, double now)
    {
        program.Use();
        program.Set("toPicture", view.Matrix);
        program.Set("eye", view.Eye);
        program.Set("toSubject", view.ToSubject);
        program.Set("gentle", view.Gentleness);
        program.Set("seconds", (float)(now % k_tide));
        program.Set("rain", atmosphere.Weather == Weather.Rain ? 1f : 0);
        var air = atmosphere.Air;
        program.Set("mist", [new Vector4(atmosphere.Ground + air.MistTop, air.MistDepth, air.Mist, air.MistStart)]);
        if (air != m_air) SetAir(air);
        SetLamps(atmosphere.Lamps);
        program.SetTexture("palette", k_paletteSlot, palette);
        if (shadows == null) return;
        program.Set("toSunMap", shadows.Matrix);
        program.Set("spread", k_spread * view.Gentleness / shadows.Span);
        program.SetTexture("sunMap", k_shadowSlot, shadows.Depth);
    }

    /// <summary>What water shows. None: only the sky.</summary>
    public void SetMirror(Mirror? mirror)
    {
        program.Use();
        program.Set("mirrors", mirror is { Film.Texture: > 0 } ? 1f : 0);
        if (mirror is not { Film.Texture: > 0 }) return;
        program.Set("toMirror", mirror.Matrix);
        program.SetTexture("mirror", k_mirrorSlot, mirror.Film.Texture);
    }

    /// <summary>What lies flat on the ground.</summary>
    public void SetStain(uint picture) => program.SetTexture("stain", 0, picture);

    public void SetLook(Look look)
    {
        if (look == m_look) return;
        m_look = look;
        program.Set("toSun", look.IsLand ? m_toLandSun : m_toSun);
        program.Set("sunColor", look.IsLand ? m_landSun : m_sun);
        program.Set("grain", look.Grain);
        program.Set("road", look.IsRoad ? 1f : 0);
        program.Set("lift", look.Lift);
        program.Set("hazeShare", look.Haze);
        program.Set("through", look.Through);
        program.Set("fill", MathF.Max(look.IsLand ? 0 : m_fill * (1 + look.Lift), look.Glow));
        program.Set("paints", look.Paints);
    }

    public void Dispose() => program.Dispose();

    private void SetAir(Air air)
    {
        m_air = air with { };
        m_look = null;
        m_fill = air.Fill;
        m_toSun = Vector3.Normalize(air.ToSun);
        m_toLandSun = Vector3.Normalize(air.ToLandSun ?? air.ToSun);
        m_sun = Linear(air.Sun, air.SunPower);
        m_landSun = Linear(air.LandSun ?? air.Sun, air.LandSunPower ?? air.SunPower);
        program.Set("skyColor", Linear(air.Sky, air.SkyPower));
        program.Set("horizonColor", Linear(air.Horizon, 1));
        program.Set("groundColor", Linear(air.Ground, air.GroundPower));
        program.Set("lamps", air.Lamps);
        program.Set("lampColumns", lamps);
        program.Set("panes", air.Panes);
        program.Set("fogColor", air.Fog);
        program.Set("glowColor", air.Glow ?? air.Fog);
        program.Set("toDisc", Vector3.Normalize(air.SunDisc));
        program.Set("fog", new Vector2(air.FogStart, air.FogReach));
        SkyPainter.SetColours(program, air);
    }

    private void SetLamps(LampRow? row)
    {
        program.Set("street", row?.Place ?? Vector3.Zero);
        if (row != null) program.Set("lampHeights", row.Heights);
    }

    private static Vector3 Linear(Color color, float power) => new Vector3(color.R * color.R, color.G * color.G, color.B * color.B) * power;
}
