using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>Particles for explosions and wind.</summary>
internal static class PropEffects
{
    public const string k_fire = "BombFire", k_shock = "BombShock";

    public static void AddTo(World world)
    {
        world.Templates.Add(k_fire, EffectData.Of(world).BombFire);
        world.Templates.Add(k_shock, EffectData.Of(world).BombShock);
    }

    /// <summary>Streaks of wind with what they carry along, from the fan to its left. The fan sets their speed.</summary>
    public static ParticleSystem AddStreaks(SceneObject fan)
    {
        var streaks = fan.World.Create("Streaks", fan).AddEffect(EffectData.Of(fan.World).Streaks);
        streaks.Owner.LocalPose = Pose.At(0, 2.4f, -Course.k_lane) with { Rotation = Pose.Facing(-Vector3.UnitX, Vector3.UnitY) };
        WorldLook.AddParticles(streaks.Owner, "gust", EffectData.Of(fan.World).Carried);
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
