using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>How a vehicle ends: a flash, a ball of fire, smoke, and everything that was screwed to it in the air.</summary>
internal static class ExplosionTemplates
{
    private const float k_blastRadius = 6, k_blastForce = 550;

    private static readonly Curve s_ball = Curve.Straight((0, 0.5f), (0.15f, 1.2f), (1, 0.6f)), s_smoke = Curve.Straight((0, 0.7f), (0.3f, 1.4f), (1, 2));

    public static void AddTo(World world)
    {
        world.Templates.Add("ExplosionDeath", BuildExplosion);
        world.Templates.Add("HitSparks", BuildSparks);
    }

    /// <summary>What burns goes on burning for a while.</summary>
    public static void AddWreckSmoke(SceneObject wreck)
    {
        var smoke = wreck.World.Create("Smoke", wreck).Add<ParticleSystem>();
        smoke.Owner.LocalPose = Pose.At(0.4f, 0.4f) with { Rotation = Pose.Facing(Vector3.UnitY, Vector3.UnitX) };
        smoke.Rate = 12;
        smoke.Lifetime = 1.3f;
        smoke.StartSize = 0.8f;
        smoke.StartSpeed = 0.8f;
        smoke.Weight = -0.1f;
        smoke.Growth = s_smoke;
        smoke.Spread = 25;
        smoke.Width = 0.5f;
        smoke.StartColor = Color.Rgb(0x3c3644, 0.75f);
        smoke.EndColor = Color.Rgb(0x8a8794, 0);
    }

    private static void BuildExplosion(SceneObject explosion)
    {
        var area = explosion.Add<CircleCollider>();
        area.Radius = k_blastRadius;
        area.IsTrigger = true;
        var blast = explosion.Add<RadialForce>();
        // from below: everything flies up
        blast.Force = k_blastForce;
        blast.Centre = new Vector2(1, -3.5f);
        explosion.Add<ExplosionController>();

        var flash = AddBurst(explosion, 2, size: 5, speed: 0, life: 0.12f);
        flash.StartColor = Color.Rgb(0xfffbe6);
        flash.EndColor = Color.Rgb(0xffe9a0, 0);
        AddFire(explosion, "Fire", 22, size: 1.25f, from: 0xff9a24, to: 0xd63c18);
        AddFire(explosion, "Core", 14, size: 0.8f, from: 0xfff4c0, to: 0xffb02a).SortingBias = -1;
        var smoke = AddBurst(Below(explosion, "Smoke"), 12, size: 1.5f, speed: 3.4f, life: 1.5f);
        smoke.Growth = s_smoke;
        smoke.Drag = 0.75f;
        smoke.Weight = -0.08f;
        smoke.SortingBias = 2;
        smoke.StartColor = Color.Rgb(0x4a4452, 0.85f);
        smoke.EndColor = Color.Rgb(0x9a97a4, 0);
        AddPieces(explosion, "bolt", 14, size: 0.22f);
        AddPieces(explosion, "spring", 5, size: 0.6f);
    }

    private static ParticleSystem AddFire(SceneObject explosion, string name, int count, float size, uint from, uint to)
    {
        var fire = AddBurst(Below(explosion, name), count, size, speed: 6.5f, life: 0.5f);
        fire.Growth = s_ball;
        fire.Drag = 0.8f;
        fire.Hardness = 0.45f;
        fire.Weight = -0.1f;
        fire.Width = 1.6f;
        fire.StartColor = Color.Rgb(from);
        fire.EndColor = Color.Rgb(to, 0.15f);
        return fire;
    }

    /// <summary>The mascot, where the explosion stands, has its place at the rear: the middle of the vehicle is ahead of it.</summary>
    private static SceneObject Below(SceneObject explosion, string name)
    {
        var part = explosion.World.Create(name, explosion);
        part.LocalPosition = new Vector3(1.4f, 0, -1);
        return part;
    }

    private static void AddPieces(SceneObject explosion, string model, int count, float size)
    {
        var pieces = AddBurst(Below(explosion, model), count, size, speed: 9, life: 1.7f);
        pieces.Model = $"models/{model}";
        pieces.Weight = 1;
        pieces.Spin = 700;
        pieces.Drag = 0.2f;
        pieces.StartColor = pieces.EndColor = Color.White;
    }

    private static void BuildSparks(SceneObject sparks)
    {
        var hot = AddBurst(sparks, 9, size: 0.14f, speed: 6, life: 0.35f);
        hot.Weight = 0.9f;
        hot.Spread = 60;
        hot.Hardness = 0.6f;
        hot.Width = 0.2f;
        hot.StartColor = Color.Rgb(0xfff3c0);
        hot.EndColor = Color.Rgb(0xff9a2a, 0.3f);
    }

    private static ParticleSystem AddBurst(SceneObject part, int count, float size, float speed, float life)
    {
        var burst = part.Add<ParticleSystem>();
        burst.PlaysWhenEnabled = false;
        burst.Rate = 0;
        burst.Burst = count;
        burst.Spread = 180;
        burst.StartSize = size;
        burst.StartSpeed = speed;
        burst.Lifetime = life;
        return burst;
    }
}
