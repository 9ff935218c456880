using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>How a vehicle ends: a flash, a ball of fire, smoke, and everything that was screwed to it in the air.</summary>
internal static class ExplosionTemplates
{
    private const float k_blastRadius = 6, k_blastForce = 550;

    public static void AddTo(World world) => world.Templates.Add("ExplosionDeath", explosion =>
    {
        var area = explosion.Add<CircleCollider>();
        area.Radius = k_blastRadius;
        area.IsTrigger = true;
        var blast = explosion.Add<RadialForce>();
        // from below: everything flies up
        blast.Force = k_blastForce;
        blast.Centre = new Vector2(1, -3.5f);
        explosion.Add<ExplosionController>();
        explosion.AddEffect(EffectData.Of(world).Explosion);
    });

    /// <summary>What burns goes on burning for a while.</summary>
    public static void AddWreckSmoke(SceneObject wreck)
    {
        var smoke = wreck.World.Create("Smoke", wreck);
        smoke.LocalPose = Pose.At(0.4f, 0.4f) with { Rotation = Pose.Facing(Vector3.UnitY, Vector3.UnitX) };
        smoke.AddEffect(EffectData.Of(wreck.World).WreckSmoke);
    }
}
