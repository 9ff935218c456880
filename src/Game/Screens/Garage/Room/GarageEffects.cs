using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>What flies about in the garage. All of it ends by itself.</summary>
internal static class GarageEffects
{
    private const float k_sparkLife = 0.55f;

    private static readonly Curve s_sparkGrowth = Curve.Straight((0, 1), (1, 0.1f));

    /// <summary>Sparks where something has just been fitted.</summary>
    public static void ThrowSparks(SceneObject part, Vector3 place)
    {
        var upwards = Pose.At(place) with { Rotation = Pose.Facing(Vector3.UnitY, Vector3.UnitX) };
        part.World.Create("Sparks", AddSparks, part, upwards);
    }

    private static void AddSparks(SceneObject owner)
    {
        var sparks = owner.Add<ParticleSystem>();
        sparks.PlaysInPause = true;
        sparks.Rate = 0;
        sparks.Burst = 26;
        sparks.Lifetime = k_sparkLife;
        sparks.Growth = s_sparkGrowth;
        sparks.StartSize = 0.17f;
        sparks.StartSpeed = 5.5f;
        sparks.Spread = 75;
        sparks.Width = 0.5f;
        sparks.Hardness = 0.8f;
        sparks.Weight = 0.5f;
        sparks.Drag = 0.6f;
        sparks.StartColor = Color.Rgb(0xfff3b0);
        sparks.EndColor = Color.Rgb(0xffa51f, 0.6f);
        owner.Add<Vanishing>().Seconds = k_sparkLife * 1.5f;
    }
}

/// <summary>Destroys its object after a while.</summary>
internal sealed class Vanishing : Component
{
    public float Seconds { get; set; }

    protected override void OnFrame()
    {
        Seconds -= Time.RealDelta;
        if (Seconds < 0) Owner.Destroy();
    }
}
