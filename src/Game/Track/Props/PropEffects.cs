using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>What is seen of bombs that go off, and of wind.</summary>
internal static class PropEffects
{
    public const string k_fire = "BombFire", k_shock = "BombShock";

    private static readonly Curve s_ball = Curve.Straight((0, 0.5f), (0.2f, 1.2f), (1, 0.6f)), s_smoke = Curve.Straight((0, 0.7f), (0.3f, 1.4f), (1, 2)),
        s_gust = Curve.Straight((0, 0), (0.12f, 1), (0.75f, 1), (1, 0));

    public static void AddTo(World world)
    {
        world.Templates.Add(k_fire, fire =>
        {
            AddFlash(fire, 0xffe9a0);
            var flames = AddBurst(fire, "Flames", 26, size: 1.6f, speed: 7, life: 0.6f);
            (flames.Growth, flames.Drag, flames.Weight, flames.Hardness) = (s_ball, 0.8f, -0.15f, 0.45f);
            (flames.StartColor, flames.EndColor) = (Color.Rgb(0xffa02a), Color.Rgb(0xd63c18, 0.15f));
            AddSmoke(fire, 0x4a4452);
        });
        world.Templates.Add(k_shock, shock =>
        {
            AddFlash(shock, 0xe4ccff);
            var ring = AddBurst(shock, "Ring", 34, size: 1.3f, speed: 18, life: 0.55f);
            (ring.Drag, ring.Hardness) = (0.6f, 0.4f);
            (ring.StartColor, ring.EndColor) = (Color.Rgb(0xf4e8ff), Color.Rgb(0x8a3cf0, 0.3f));
            AddSmoke(shock, 0xb08cdc);
        });
    }

    /// <summary>Lines of air and what they carry along, from the fan to its left. The fan says how fast.</summary>
    public static ParticleSystem AddStreaks(SceneObject fan)
    {
        var streaks = fan.World.Create("Streaks", fan).Add<ParticleSystem>();
        streaks.Owner.LocalPose = Pose.At(0, 2.4f, -Course.k_lane) with { Rotation = Pose.Facing(-Vector3.UnitX, Vector3.UnitY) };
        (streaks.Model, streaks.IsUpright, streaks.CastsShadow) = ("models/wind", true, false);
        (streaks.Rate, streaks.Spread, streaks.Width) = (9, 0.5f, 3.6f);
        (streaks.StartSize, streaks.Growth) = (3, s_gust);
        var things = WorldLook.AddParticles(streaks.Owner, "gust", Pose.Identity);
        (things.Rate, things.Spread, things.Width) = (6, 5, 3);
        (things.StartSize, things.Growth, things.Spin) = (0.5f, s_gust, 400);
        streaks.StartColor = streaks.EndColor = things.StartColor = things.EndColor = Color.White;
        return streaks;
    }

    /// <summary>It flashes only while somebody lets it.</summary>
    public static ParticleSystem AddWarningLight(SceneObject prop, Vector3 place)
    {
        var light = prop.World.Create("Light", _ => { }, prop, Pose.At(place)).Add<ParticleSystem>();
        (light.Rate, light.StartSpeed, light.StartSize, light.Lifetime) = (60, 0, 0.7f, 0.3f);
        light.Hardness = 0.8f;
        (light.StartColor, light.EndColor) = (Color.Rgb(0xffe14a), Color.Rgb(0xff3b1e, 0));
        return light;
    }

    /// <summary>Of pink china.</summary>
    public static ParticleSystem AddShards(SceneObject bank)
    {
        var shards = AddBurst(bank, "Shards", 34, size: 0.34f, speed: 8, life: 1.3f);
        (shards.Model, shards.Spin, shards.Weight, shards.Drag) = ("models/confetti", 500, 0.9f, 0.4f);
        shards.StartColor = shards.EndColor = Color.Rgb(0xf79aa8);
        return shards;
    }

    private static void AddFlash(SceneObject bomb, uint color)
    {
        var flash = SetBurst(bomb.Add<ParticleSystem>(), 2, size: 7, speed: 0, life: 0.2f);
        (flash.StartColor, flash.EndColor) = (Color.Rgb(0xfffbe6), Color.Rgb(color, 0));
    }

    private static void AddSmoke(SceneObject bomb, uint color)
    {
        var smoke = AddBurst(bomb, "Smoke", 14, size: 1.7f, speed: 3.5f, life: 1.4f);
        (smoke.Growth, smoke.Drag, smoke.Weight, smoke.SortingBias) = (s_smoke, 0.75f, -0.08f, 2);
        (smoke.StartColor, smoke.EndColor) = (Color.Rgb(color, 0.8f), Color.Rgb(0x9a97a4, 0));
    }

    private static ParticleSystem AddBurst(SceneObject bomb, string name, int count, float size, float speed, float life) =>
        SetBurst(bomb.World.Create(name, bomb).Add<ParticleSystem>(), count, size, speed, life);

    private static ParticleSystem SetBurst(ParticleSystem burst, int count, float size, float speed, float life)
    {
        (burst.PlaysWhenEnabled, burst.Rate, burst.Burst, burst.Spread) = (false, 0, count, 180);
        (burst.StartSize, burst.StartSpeed, burst.Lifetime) = (size, speed, life);
        return burst;
    }
}
