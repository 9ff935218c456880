using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>Where a screen presents something: what it is about chooses the place.</summary>
public interface ISetting
{
    /// <param name="floor">The height of the ground on this stage.</param>
    void Build(SceneObject stage, Camera eye, float floor);
}

/// <summary>The toy theatre, for races of the day and the end of the game: a stage between curtains, in front of turning rays.</summary>
/// <param name="cloth">That of its curtains. None: red.</param>
public sealed class Theatre(Color colour, Color? cloth = null) : ISetting
{
    private static readonly Vector3 s_middle = new(0, 2.43f, 9);

    private static readonly Air s_light = new()
    {
        ToSun = new(-0.5f, 1, -0.75f), Sun = Color.Rgb(0xfff0d4), SunPower = 2.1f, Sky = Color.Rgb(0xd6dcff), SkyPower = 0.8f,
        Horizon = Color.Rgb(0xfff2dc), Ground = Color.Rgb(0x9f8aa2), GroundPower = 0.62f, FogStart = 400,
    };

    // The stage alone, and fine: the shadow below a lid is so narrow that one would see its teeth.
    private static readonly ShadowArea s_shadows = new() { Size = 9, Distance = 14, Texels = 2048 };

    public void Build(SceneObject stage, Camera eye, float floor)
    {
        var light = stage.Add<Atmosphere>();
        light.Air = s_light;
        light.Shadows = s_shadows;
        Furnish(stage, new Vector3(0, floor, 0), 1, cloth);
        stage.World.Create("Burst", _ => { }, stage, Pose.At(s_middle)).Add<Burst>().Paint(colour);
    }

    /// <summary>For stages with a background of their own.</summary>
    /// <param name="place">The middle of the boards.</param>
    public static void Furnish(SceneObject stage, Vector3 place, float size, Color? cloth)
    {
        var theatre = VehicleModel.AddPart(stage, "Theatre", "theatre", place, size, isInside: true).Require<ModelView>();
        theatre.CastsShadow = false;
        Drape(theatre, cloth);
    }

    /// <param name="cloth">In place of red. None: it stays red.</param>
    public static void Drape(ModelView part, Color? cloth)
    {
        if (cloth is not { } colour) return;
        part.NameColor("Cloth", "red");
        part.SetColor("Cloth", colour);
    }
}
