using System.Numerics;

namespace Engine;

/// <summary>Sun, sky and air of a scene: its ambient light and fog. The newest one counts.</summary>
public sealed class Atmosphere : Component
{
    private static readonly Atmosphere s_none = new();

    /// <summary>For wide land: woods and mountains have corners, too.</summary>
    public static Vector2 UsualCornerFade => new(90, 220);

    public Air Air { get; set; } = new();

    /// <summary>None: those of the palette.</summary>
    public PaletteColours? Colours { get; set; }

    /// <summary>Roads shine in the rain, and snow glitters. At the plainest quality only the colours tell.</summary>
    public Weather Weather { get; set; }

    /// <summary>Lamps that light the street. None: the only light comes from the air.</summary>
    public LampRow? Lamps { get; set; }

    /// <summary>After dark, whatever shines in a model lights what is around it.</summary>
    public bool HasLamplight { get; set; }

    /// <summary>From which distance on corners lose their shade, and where they have none left: on small things in haze it looks like soot.</summary>
    public Vector2 CornerFade { get; set; } = UsualCornerFade;

    /// <summary>Where the sun throws shadows.</summary>
    public ShadowArea Shadows { get; set; } = new();

    /// <summary>The mist's own height counts from here.</summary>
    public float Ground { get; set; }

    internal static Atmosphere Of(World world)
    {
        var all = world.FindAll<Atmosphere>();
        for (int i = all.Count - 1; i >= 0; i--)
            if (all[i] is Atmosphere { IsRunning: true } atmosphere) return atmosphere;
        return s_none;
    }
}

/// <summary>Colours as on the screen; the powers multiply them in linear light.</summary>
public sealed record Air
{
    public Vector3 ToSun { get; set; } = new(-0.55f, 0.75f, -0.6f);

    /// <summary>The land's own sun, if it has one. At their side, it shows the forms of hills and rocks; toys look best with one before them.</summary>
    public Vector3? ToLandSun { get; init; }

    /// <summary>The colour and the power of that one, if they aren't the same.</summary>
    public Color? LandSun { get; init; }
    public float? LandSunPower { get; init; }

    public Color Sun { get; set; } = Color.Rgb(0xfff0c8);
    public float SunPower { get; set; } = 2.5f;

    /// <summary>Light from above, and what shiny things reflect there.</summary>
    public Color Sky { get; set; } = Color.Rgb(0xa6d2ff);
    public float SkyPower { get; set; } = 0.72f;
    public Color Horizon { get; set; } = Color.Rgb(0xeaf2ee);

    /// <summary>Light that the ground throws back.</summary>
    public Color Ground { get; set; } = Color.Rgb(0x7d8a4c);
    public float GroundPower { get; set; } = 0.5f;

    /// <summary>White light that falls on toys alone, not on the land: what one plays with stays bright at night.</summary>
    public float Fill { get; init; }

    public Color Fog { get; set; } = Color.Rgb(0xc4e6f5);
    public float FogStart { get; set; } = 45;

    /// <summary>After this much more, fog covers 63 %.</summary>
    public float FogReach { get; set; } = 230;

    /// <summary>The fog's colour towards the sun; without one it is the same everywhere.</summary>
    public Color? Glow { get; init; }

    /// <summary>In low places: how much it covers at most, how far above the ground it ends, how thick it is, and from which distance on it is seen.</summary>
    public float Mist { get; init; }
    public float MistTop { get; set; } = -6;
    public float MistDepth { get; set; } = 9;
    public float MistStart { get; set; } = 100;

    /// <summary>How much lamps and lit windows shine by themselves, 0 to 1.</summary>
    public float Lamps { get; init; }

    /// <summary>How much the other panes of houses shine like lamps, 0 to 1: at night people are at home.</summary>
    public float Panes { get; init; }

    public Color SkyTop { get; set; } = Color.Rgb(0x3d9df0);
    public Color SkyLow { get; set; } = Color.Rgb(0xd9f1fb);

    /// <summary>Half-way between the two. Without one they mix there, and blue over orange would turn grey.</summary>
    public Color? SkyMiddle { get; init; }

    /// <summary>Height over distance where the low colour begins to turn into the top one, and how much further it has turned.</summary>
    public float SkyStart { get; set; } = -0.027f;
    public float SkyHeight { get; set; } = 0.26f;

    /// <summary>Where the sun stands in the sky that the player sees. Its light comes from behind the viewer.</summary>
    public Vector3 SunDisc { get; set; } = new(-0.351f, 0.131f, 0.928f);

    /// <summary>1 where it is the moon: smaller and cooler.</summary>
    public float Moon { get; init; }

    /// <summary>The air on the way from one hour to another.</summary>
    public static Air Blend(Air from, Air to, float share)
    {
        return new Air
        {
            ToSun = Way(from.ToSun, to.ToSun), Sun = Tint(from.Sun, to.Sun), SunPower = Mix(from.SunPower, to.SunPower),
            Sky = Tint(from.Sky, to.Sky), SkyPower = Mix(from.SkyPower, to.SkyPower), Horizon = Tint(from.Horizon, to.Horizon),
            Ground = Tint(from.Ground, to.Ground), GroundPower = Mix(from.GroundPower, to.GroundPower), Fill = Mix(from.Fill, to.Fill),
            Fog = Tint(from.Fog, to.Fog), FogStart = Mix(from.FogStart, to.FogStart), FogReach = Mix(from.FogReach, to.FogReach),
            Glow = Tint(from.Glow ?? from.Fog, to.Glow ?? to.Fog),
            Mist = Mix(from.Mist, to.Mist), MistTop = Mix(from.MistTop, to.MistTop), MistDepth = Mix(from.MistDepth, to.MistDepth),
            MistStart = Mix(from.MistStart, to.MistStart), Lamps = Mix(from.Lamps, to.Lamps), Panes = Mix(from.Panes, to.Panes),
            SkyTop = Tint(from.SkyTop, to.SkyTop), SkyLow = Tint(from.SkyLow, to.SkyLow), SkyMiddle = Tint(MiddleOf(from), MiddleOf(to)),
            SkyStart = Mix(from.SkyStart, to.SkyStart), SkyHeight = Mix(from.SkyHeight, to.SkyHeight), SunDisc = Way(from.SunDisc, to.SunDisc),
            Moon = Mix(from.Moon, to.Moon),
        };

        float Mix(float a, float b) => float.Lerp(a, b, share);
        Color Tint(Color a, Color b) => Color.Blend(a, b, share);
        Vector3 Way(Vector3 a, Vector3 b) => Vector3.Lerp(Vector3.Normalize(a), Vector3.Normalize(b), share);
    }

    internal static Color MiddleOf(Air air) => air.SkyMiddle ?? Color.Blend(air.SkyLow, air.SkyTop, 0.5f);
}
