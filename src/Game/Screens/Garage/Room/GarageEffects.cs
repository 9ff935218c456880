using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>What flies about in the garage. All of it ends by itself.</summary>
internal static class GarageEffects
{
    /// <summary>Sparks where something has just been fitted.</summary>
    public static void ThrowSparks(SceneObject part, Vector3 place)
    {
        var upwards = Pose.At(place) with { Rotation = Pose.Facing(Vector3.UnitY, Vector3.UnitX) };
        var sparks = part.World.Create("Sparks", _ => { }, part, upwards);
        sparks.AddEffect(EffectData.Of(part.World).Fitting).Play();
        sparks.Add<Vanishing>().Seconds = 0.9f;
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
