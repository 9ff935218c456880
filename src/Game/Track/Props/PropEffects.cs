using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>What is seen of bombs that go off, and of wind.</summary>
internal static class PropEffects
{
    public const string k_fire = "BombFire", k_shock = "BombShock";

    private static readonly Curve s_ball = Curve.Straight((0, 0.4f), (0.18f, 1), (0.5f, 0.8f), (1, 0)),
        s_smoke = Curve.Straight((0, 0), (0.3f, 0.8f), (0.55f, 1), (1, 0)), s_gust = Curve.Straight((0, 0), (0.12f, 1), (0.75f, 1), (1, 0));

    public static void AddTo(World world)
    {
        world.Templates.Add(k_fire, fire =>
        {
            AddFlash(fire, 0xffe9a0);
            AddPuffs(fire, "Flames", new(16, Size: 1.5f, Speed: 8, Life: 0.6f), 0xffb42e, 0xd63c18);
            AddPuffs(fire, "Heat", new(6, Size: 1.7f, Speed: 3, Life: 0.4f), 0xfff3b0, 0xffc23c);
            AddSmoke(fire, 0x5a5262, 0x9a97a4);
        });
        world.Templates.Add(k_shock, shock =>
        {
            AddFlash(shock, 0xe4ccff);
            AddPuffs(shock, "Ring", new(20, Size: 0.9f, Speed: 17, Life: 0.5f), 0xe9d2ff, 0x7b4fd0);
            AddPuffs(shock, "Heart", new(6, Size: 1.6f, Speed: 3, Life: 0.4f), 0xffffff, 0xc49cff);
            AddSmoke(shock, 0xb08cdc, 0xe6dcf4);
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

    /// <summary>Of a fuse that burns, with its smoke.</summary>
    public static void AddSparks(SceneObject bomb, Vector3 place)
    {
        var sparks = bomb.World.Create("Sparks", _ => { }, bomb, Pose.At(place)).Add<ParticleSystem>();
        (sparks.Rate, sparks.Spread, sparks.StartSpeed, sparks.Weight) = (40, 180, 4, 0.6f);
        (sparks.StartSize, sparks.Lifetime, sparks.Hardness) = (0.3f, 0.4f, 0.8f);
        (sparks.StartColor, sparks.EndColor) = (Color.Rgb(0xfff3b0), Color.Rgb(0xff6a1e, 0));
        var smoke = bomb.World.Create("Smoke", _ => { }, bomb, Pose.At(place)).Add<ParticleSystem>();
        (smoke.Rate, smoke.Spread, smoke.StartSpeed, smoke.Weight) = (14, 40, 1, -0.2f);
        (smoke.StartSize, smoke.Lifetime, smoke.Growth) = (0.9f, 1.2f, s_smoke);
        (smoke.StartColor, smoke.EndColor) = (Color.Rgb(0x5a5262, 0.7f), Color.Rgb(0x9a97a4, 0));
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

    private static void AddSmoke(SceneObject bomb, uint from, uint to)
    {
        var smoke = AddPuffs(bomb, "Smoke", new(10, Size: 1.2f, Speed: 4, Life: 1.3f), from, to);
        (smoke.Growth, smoke.Weight) = (s_smoke, -0.12f);
    }

    /// <summary>Solid ones: a toy's explosion is a toy too.</summary>
    private static ParticleSystem AddPuffs(SceneObject bomb, string name, Puffs puffs, uint from, uint to)
    {
        var burst = AddBurst(bomb, name, puffs.Count, puffs.Size, puffs.Speed, puffs.Life);
        (burst.Model, burst.CastsShadow, burst.Growth, burst.Drag, burst.Spin) = ("models/puff", false, s_ball, 0.85f, 90);
        (burst.StartColor, burst.EndColor) = (Color.Rgb(from), Color.Rgb(to));
        return burst;
    }

    private static ParticleSystem AddBurst(SceneObject bomb, string name, int count, float size, float speed, float life) =>
        SetBurst(bomb.World.Create(name, bomb).Add<ParticleSystem>(), count, size, speed, life);

    private static ParticleSystem SetBurst(ParticleSystem burst, int count, float size, float speed, float life)
    {
        (burst.PlaysWhenEnabled, burst.Rate, burst.Burst, burst.Spread) = (false, 0, count, 180);
        (burst.StartSize, burst.StartSpeed, burst.Lifetime) = (size, speed, life);
        return burst;
    }

    private readonly record struct Puffs(int Count, float Size, float Speed, float Life);
}
