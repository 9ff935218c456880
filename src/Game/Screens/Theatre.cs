using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>Where a screen presents something: what it is about chooses the place.</summary>
public interface ISetting
{
    /// <param name="floor">The height of the ground on this stage.</param>
    void Build(SceneObject stage, Camera eye, float floor);
}

/// <summary>The toy theatre, for races of the day and the end of the game: a stage between curtains, in front of turning rays, with spotlights and strings of bulbs.</summary>
/// <param name="cloth">That of its curtains. None: red.</param>
public sealed class Theatre(Color colour, Color? cloth = null) : ISetting
{
    // Behind the upper edge of the curtain.
    private static readonly Vector3[] s_lamps = [new(-8.5f, 8, 6.5f), new(-3.6f, 8, 6.5f), new(3.6f, 8, 6.5f), new(8.5f, 8, 6.5f)];

    private static readonly Vector3 s_middle = new(0, 2.43f, 9);

    /// <summary>Warm from the front, as if from lamps above the viewer.</summary>
    internal static readonly Air Light = new()
    {
        ToSun = new(-0.5f, 1, -0.75f), Sun = Color.Rgb(0xfff0d4), SunPower = 2.1f, Sky = Color.Rgb(0xd6dcff), SkyPower = 0.8f,
        Horizon = Color.Rgb(0xfff2dc), Ground = Color.Rgb(0x9f8aa2), GroundPower = 0.62f, FogStart = 400, Lamps = 0.8f,
    };

    // The stage alone, and fine: the shadow below a lid is so narrow that one would see its teeth.
    private static readonly ShadowArea s_shadows = new() { Size = 9, Distance = 14, Texels = 2048 };

    public void Build(SceneObject stage, Camera eye, float floor)
    {
        var light = stage.Add<Atmosphere>();
        light.Air = Light;
        light.Shadows = s_shadows;
        Furnish(stage, new Vector3(0, floor, 0), 1, cloth);
        if (stage.World.Quality > 0)
            foreach (var lamp in s_lamps) stage.World.Create("Spotlight", _ => { }, stage, Pose.At(lamp)).Add<Spotlight>();
        stage.World.Create("Burst", _ => { }, stage, Pose.At(s_middle)).Add<Burst>().Paint(colour);
    }

    /// <summary>For stages with a background of their own.</summary>
    /// <param name="place">The middle of the boards.</param>
    public static void Furnish(SceneObject stage, Vector3 place, float size, Color? cloth)
    {
        foreach (string model in (ReadOnlySpan<string>)["theatre", "stagebulbs"])
        {
            var part = VehicleModel.AddPart(stage, "Theatre", model, place, size, isInside: true).Require<ModelView>();
            part.CastsShadow = false;
            Drape(part, cloth);
        }
    }

    /// <param name="cloth">In place of red. None: it stays red.</param>
    public static void Drape(ModelView part, Color? cloth)
    {
        if (cloth is { } colour) part.Repaint("red", colour);
    }
}

/// <summary>Its beam wanders over the stage, and always finds back to the middle.</summary>
internal sealed class Spotlight : Component
{
    private const float k_way = 2.6f, k_pace = 0.6f;

    private static readonly Color s_light = Color.Rgb(0xfff3c4) with { A = 0.42f };

    private LightBeam m_beam = null!;

    protected override void OnCreated()
    {
        m_beam = Owner.Add<LightBeam>();
        m_beam.Color = s_light;
    }

    protected override void OnFrame()
    {
        var lamp = Owner.LocalPosition;
        float aside = k_way * (float)Math.Sin(Time.RealNow * k_pace + lamp.X);
        m_beam.Goal = Owner.Parent!.Position + new Vector3(-0.2f * lamp.X + aside, -2.4f, lamp.Z);
    }
}
