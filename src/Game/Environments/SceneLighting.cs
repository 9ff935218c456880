using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>
/// Lights a track as its world and mood demand. The darker these are, the more extra light falls on vehicles, coins and signs, but not on the land.
/// </summary>
public sealed class SceneLighting : Component
{
    private const float k_daylight = 1.9f;

    /// <summary>Over the land the sun stands more at the side than over toys.</summary>
    private static readonly Vector3 s_toSide = new(1.1f, 1, 0.45f);

    private Atmosphere m_atmosphere = null!;
    private Air m_skybox = new();

    public void Show(Air sky, PaletteColours? colours)
    {
        m_skybox = sky with { Fill = MathF.Max(k_daylight - BrightnessOf(sky), 0), ToLandSun = sky.ToSun * s_toSide };
        m_atmosphere.Colours = colours;
        SetCubemaps();
    }

    /// <summary>Applies sun, sky and their reflections to everything that is drawn.</summary>
    public void SetCubemaps() => m_atmosphere.Air = m_skybox;

    protected override void OnCreated() => m_atmosphere = Owner.GetOrAdd<Atmosphere>();

    // A screen may change the light for a picture while the game is paused. This restores it when the game goes on.
    protected override void OnFrame()
    {
        if (Time.Scale != 0) SetCubemaps();
    }

    /// <summary>The brightness of a white surface that is half turned away from the sun.</summary>
    internal static float BrightnessOf(Air air) =>
        0.75f * air.SunPower * LightOf(air.Sun) + 0.6f * air.SkyPower * LightOf(air.Sky) + 0.4f * air.GroundPower * LightOf(air.Ground);

    /// <summary>What something soft and dull of this colour, such as dust, looks like under this sky. Half of a cloud lies in its own shade.</summary>
    internal static Color Lit(Color color, Air air)
    {
        return color with
        {
            R = Of(color.R, air.Sun.R, air.Sky.R, air.Ground.R),
            G = Of(color.G, air.Sun.G, air.Sky.G, air.Ground.G),
            B = Of(color.B, air.Sun.B, air.Sky.B, air.Ground.B),
        };

        float Of(float share, float sun, float sky, float ground)
        {
            float light = share * share * (0.55f * air.SunPower * sun * sun + 0.6f * air.SkyPower * sky * sky + 0.3f * air.GroundPower * ground * ground);
            return MathF.Sqrt(light * (1 + light * 0.12f) / (1 + light * 0.52f));       // as light.glsl shows it
        }
    }

    private static float LightOf(Color color) => 0.3f * color.R * color.R + 0.59f * color.G * color.G + 0.11f * color.B * color.B;
}
