using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>Particles for explosions and wind.</summary>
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

    /// <summary>Streaks of wind with what they carry along, from the fan to its left. The fan sets their speed.</summary>
    public static ParticleSystem AddStreaks(SceneObject fan)
    {
        var streaks = fan.World.Create("Streaks", fan).Add<ParticleSystem>();
        streaks.Owner.LocalPose = Pose.At(0, 2.4f, -Course.k_lane) with { Rotation = Pose.Facing(-Vector3.UnitX, Vector3.UnitY) };
        streaks.Model = "models/wind";
        streaks.IsUpright = true;
        streaks.CastsShadow = false;
        streaks.Rate = 9;
        streaks.Spread = 0.5f;
        streaks.Width = 3.6f;
        streaks.StartSize = 3;
        streaks.Growth = s_gust;
        var things = WorldLook.AddParticles(streaks.Owner, "gust", Pose.Identity);
        things.Rate = 6;
        things.Spread = 5;
        things.Width = 3;
        things.StartSize = 0.5f;
        things.Growth = s_gust;
        things.Spin = 400;
        streaks.StartColor = streaks.EndColor = things.StartColor = things.EndColor = Color.White;
        return streaks;
    }

    /// <summary>A light that flashes while its particle system emits.</summary>
    public static ParticleSystem AddWarningLight(SceneObject prop, Vector3 place)
    {
        var light = prop.World.Create("Light", _ => { }, prop, Pose.At(place)).Add<ParticleSystem>();
        light.Rate = 60;
        light.StartSpeed = 0;
        light.StartSize = 0.7f;
        light.Lifetime = 0.3f;
        light.Hardness = 0.8f;
        light.StartColor = Color.Rgb(0xffe14a);
        light.EndColor = Color.Rgb(0xff3b1e, 0);
        return light;
    }

    /// <summary>The sparks and the smoke of a burning fuse.</summary>
    public static void AddSparks(SceneObject bomb, Vector3 place)
    {
        var sparks = bomb.World.Create("Sparks", _ => { }, bomb, Pose.At(place)).Add<ParticleSystem>();
        sparks.Rate = 40;
        sparks.Spread = 180;
        sparks.StartSpeed = 4;
        sparks.Weight = 0.6f;
        sparks.StartSize = 0.3f;
        sparks.Lifetime = 0.4f;
        sparks.Hardness = 0.8f;
        sparks.StartColor = Color.Rgb(0xfff3b0);
        sparks.EndColor = Color.Rgb(0xff6a1e, 0);
        var smoke = bomb.World.Create("Smoke", _ => { }, bomb, Pose.At(place)).Add<ParticleSystem>();
        smoke.Rate = 14;
        smoke.Spread = 40;
        smoke.StartSpeed = 1;
        smoke.Weight = -0.2f;
        smoke.StartSize = 0.9f;
        smoke.Lifetime = 1.2f;
        smoke.Growth = s_smoke;
        smoke.StartColor = Color.Rgb(0x5a5262, 0.7f);
        smoke.EndColor = Color.Rgb(0x9a97a4, 0);
    }

    /// <summary>Shards of pink china.</summary>
    public static ParticleSystem AddShards(SceneObject bank)
    {
        var shards = AddBurst(bank, "Shards", 34, size: 0.34f, speed: 8, life: 1.3f);
        shards.Model = "models/confetti";
        shards.Spin = 500;
        shards.Weight = 0.9f;
        shards.Drag = 0.4f;
        shards.StartColor = shards.EndColor = Color.Rgb(0xf79aa8);
        return shards;
    }

    private static void AddFlash(SceneObject bomb, uint color)
    {
        var flash = SetBurst(bomb.Add<ParticleSystem>(), 2, size: 7, speed: 0, life: 0.2f);
        flash.StartColor = Color.Rgb(0xfffbe6);
        flash.EndColor = Color.Rgb(color, 0);
    }

    private static void AddSmoke(SceneObject bomb, uint from, uint to)
    {
        var smoke = AddPuffs(bomb, "Smoke", new(10, Size: 1.2f, Speed: 4, Life: 1.3f), from, to);
        smoke.Growth = s_smoke;
        smoke.Weight = -0.12f;
    }

    /// <summary>Solid puffs, as a toy's explosion should look like a toy, too.</summary>
    private static ParticleSystem AddPuffs(SceneObject bomb, string name, Puffs puffs, uint from, uint to)
    {
        var burst = AddBurst(bomb, name, puffs.Count, puffs.Size, puffs.Speed, puffs.Life);
        burst.Model = "models/puff";
        burst.CastsShadow = false;
        burst.Growth = s_ball;
        burst.Drag = 0.85f;
        burst.Spin = 90;
        burst.StartColor = Color.Rgb(from);
        burst.EndColor = Color.Rgb(to);
        return burst;
    }

    private static ParticleSystem AddBurst(SceneObject bomb, string name, int count, float size, float speed, float life) =>
        SetBurst(bomb.World.Create(name, bomb).Add<ParticleSystem>(), count, size, speed, life);

    private static ParticleSystem SetBurst(ParticleSystem burst, int count, float size, float speed, float life)
    {
        burst.PlaysWhenEnabled = false;
        burst.Rate = 0;
        burst.Burst = count;
        burst.Spread = 180;
        burst.StartSize = size;
        burst.StartSpeed = speed;
        burst.Lifetime = life;
        return burst;
    }

    private readonly record struct Puffs(int Count, float Size, float Speed, float Life);
}
