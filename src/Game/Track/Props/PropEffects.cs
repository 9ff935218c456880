using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>Particles for explosions and wind.</summary>
internal static class PropEffects
{
    public const string k_fire = "BombFire", k_shock = "BombShock";

    private static readonly Curve s_gust = Curve.Straight((0, 0), (0.12f, 1), (0.75f, 1), (1, 0));

    public static void AddTo(World world)
    {
        world.Templates.Add(k_fire, EffectData.Of(world).BombFire);
        world.Templates.Add(k_shock, EffectData.Of(world).BombShock);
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
    public static ParticleSystem AddWarningLight(SceneObject prop, Vector3 place) =>
        prop.World.Create("Light", _ => { }, prop, Pose.At(place)).AddEffect(EffectData.Of(prop.World).WarningLight);

    /// <summary>The sparks and the smoke of a burning fuse.</summary>
    public static void AddSparks(SceneObject bomb, Vector3 place)
    {
        bomb.World.Create("Sparks", _ => { }, bomb, Pose.At(place)).AddEffect(EffectData.Of(bomb.World).FuseSparks);
        bomb.World.Create("Smoke", _ => { }, bomb, Pose.At(place)).AddEffect(EffectData.Of(bomb.World).FuseSmoke);
    }

    /// <summary>Shards of pink china.</summary>
    public static ParticleSystem AddShards(SceneObject bank) => bank.World.Create("Shards", bank).AddEffect(EffectData.Of(bank.World).Shards);
}
