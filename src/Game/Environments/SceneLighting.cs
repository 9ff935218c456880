using Engine;

namespace BobbleRally;

/// <summary>Lights a track as its world and mood say. The darker they are, the more light falls on vehicles, coins and signs alone.</summary>
public sealed class SceneLighting : Component
{
    private const float k_daylight = 1.9f;

    private Atmosphere m_atmosphere = null!;
    private Air m_skybox = new();

    public void Show(Air sky, PaletteColours? colours)
    {
        m_skybox = sky with { Fill = MathF.Max(k_daylight - BrightnessOf(sky), 0) };
        m_atmosphere.Colours = colours;
        SetCubemaps();
    }

    /// <summary>Hands sun, sky and their reflections to all that is drawn.</summary>
    public void SetCubemaps() => m_atmosphere.Air = m_skybox;

    protected override void OnCreated() => m_atmosphere = Owner.GetOrAdd<Atmosphere>();

    // Whoever has borrowed the light for a picture while the game stood still needn't return it.
    protected override void OnFrame()
    {
        if (Time.Scale != 0) SetCubemaps();
    }

    /// <summary>What a white thing shows of it, half turned away from the sun.</summary>
    internal static float BrightnessOf(Air air) =>
        0.75f * air.SunPower * LightOf(air.Sun) + 0.6f * air.SkyPower * LightOf(air.Sky) + 0.4f * air.GroundPower * LightOf(air.Ground);

    private static float LightOf(Color color) => 0.3f * color.R * color.R + 0.59f * color.G * color.G + 0.11f * color.B * color.B;
}
