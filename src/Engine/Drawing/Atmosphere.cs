using System.Numerics;

namespace Engine;

/// <summary>Sun, sky and air of a scene: its ambient light and fog. The newest one counts.</summary>
public sealed class Atmosphere : Component
{
    public Air Air { get; set; } = new();

    internal static Air Of(World world)
    {
        var all = world.FindAll<Atmosphere>();
        for (int i = all.Count - 1; i >= 0; i--)
            if (all[i] is Atmosphere { IsRunning: true } atmosphere) return atmosphere.Air;
        return s_none;
    }

    private static readonly Air s_none = new();
}

/// <summary>Colours as on the screen; the powers multiply them in linear light.</summary>
public sealed record Air
{
    public Vector3 ToSun { get; init; } = new(-0.55f, 0.75f, -0.6f);
    public Color Sun { get; init; } = Color.Rgb(0xfff0c8);
    public float SunPower { get; init; } = 2.5f;

    /// <summary>Light from above, and what shiny things reflect there.</summary>
    public Color Sky { get; init; } = Color.Rgb(0xa6d2ff);
    public float SkyPower { get; init; } = 0.72f;
    public Color Horizon { get; init; } = Color.Rgb(0xeaf2ee);

    /// <summary>Light that the ground throws back.</summary>
    public Color Ground { get; init; } = Color.Rgb(0x7d8a4c);
    public float GroundPower { get; init; } = 0.5f;

    public Color Fog { get; init; } = Color.Rgb(0xc4e6f5);
    public float FogStart { get; init; } = 45;

    /// <summary>After this much more, fog covers 63 %.</summary>
    public float FogReach { get; init; } = 230;

    public Color SkyTop { get; init; } = Color.Rgb(0x3d9df0);
    public Color SkyLow { get; init; } = Color.Rgb(0xd9f1fb);

    /// <summary>Height over distance where the low colour begins to turn into the top one, and how much further it has turned.</summary>
    public float SkyStart { get; init; } = -0.027f;
    public float SkyHeight { get; init; } = 0.26f;

    /// <summary>Where the sun stands in the sky that the player sees. Its light comes from behind the viewer.</summary>
    public Vector3 SunDisc { get; init; } = new(-0.351f, 0.131f, 0.928f);
}
