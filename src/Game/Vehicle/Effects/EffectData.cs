using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>What flies where something happens (content/effects.json). Each effect is one or more kinds of particles that play together.</summary>
public sealed record EffectData(
    // the vehicle
    ParticleData[] Explosion, ParticleData[] WreckSmoke, ParticleData[] HitSparks, ParticleData[] Splash, ParticleData[] ExhaustSmoke,
    ParticleData[] Flame, ParticleData[] PaintedFlame,
    FlameData ExhaustSmall, FlameData ExhaustMedium, FlameData ExhaustLarge, ParticleData[] ExhaustBurst,
    FlameData ExhaustSmallBoost, FlameData ExhaustMediumBoost, FlameData ExhaustLargeBoost, ParticleData[] ExhaustBurstBoost,
    FlameData Jet, ParticleData[] MascotFlash, ParticleData[] MascotFlashSupercharged, ParticleData[] MascotGlitter,
    // the ground under it, which each world paints
    ParticleData[] GroundSlip, ParticleData[] GroundSlipClods, ParticleData[] GroundSlipLow, ParticleData[] GroundLanding,
    ParticleData[] GroundLandingClods, ParticleData[] GroundStream, ParticleData[] GroundCloud,
    ParticleData[] GroundCloudClods, ParticleData[] GroundTrail, ParticleData[] GroundTrailClods, ParticleData[] GroundSpray, ParticleData[] GroundPowder,
    // obstacles, and things on the track
    ParticleData[] Break, ParticleData[] Splinters, ParticleData[] BombFire, ParticleData[] BombShock, ParticleData[] FuseSparks,
    ParticleData[] FuseSmoke, ParticleData[] WarningLight, ParticleData[] StopLight, ParticleData[] Streaks, ParticleData[] Carried,
    ParticleData[] Birds, ParticleData[] Shards,
    // what is picked up, who has had an accident, and screens
    ParticleData[] CoinStars, ParticleData[] FuelDrops, ParticleData[] StuntStars, ParticleData[] Snores, ParticleData[] Spring, ParticleData[] Puff,
    ParticleData[] Confetti, ParticleData[] Fitting, ParticleData[] Glints, ParticleData[] Clash)
{
    public static EffectData Of(World world) =>
        world.Resources.Find<EffectData>("effects") ?? throw new InvalidDataException("Without effects.json there are no effects.");
}

internal static class Effects
{
    /// <summary>The first particles fly from this object, and all others from parts below it.</summary>
    /// <returns>The first particles.</returns>
    public static ParticleSystem AddEffect(this SceneObject owner, ParticleData[] effect)
    {
        var first = effect[0].AddTo(owner);
        foreach (var other in effect.AsSpan(1)) other.AddTo(owner.World.Create(other.Name, owner));
        return first;
    }

    /// <summary>Follows a vehicle from stage to stage. None if there is no such effect, as in a world without it.</summary>
    /// <returns>The first particles.</returns>
    public static ParticleSystem? AddVehicleEffect(this World world, string name)
    {
        if (world.Templates.Find(name) is not { } template) return null;
        var effect = world.Create(template);
        effect.Tag = Tags.k_truckAsset;
        effect.IsKept = true;
        return effect.Require<ParticleSystem>();
    }

    /// <summary>The place beside it behind the vehicle, as dust between vehicle and viewer would bleach its colours.</summary>
    public static Vector3 Behind(this List<TruckController.Axle> axles, Vector3 place)
    {
        const float BeyondWheels = 1.5f;        // from the vehicle's middle
        return place with { Z = (axles[0].m_left.m_wheelCollider.Position.Z + axles[0].m_right.m_wheelCollider.Position.Z) / 2 + BeyondWheels };
    }

    /// <summary>Plays it anew in another place.</summary>
    public static void Strike(this ParticleSystem particles, Vector3 place, Vector3 direction)
    {
        particles.Owner.Pose = particles.Owner.Pose with { Position = place, Rotation = Pose.Facing(direction, Vector3.UnitZ) };
        particles.Stop();
        particles.Play();
    }

    /// <summary>What a ghost throws up is as thin as itself: it mustn't hide the road from the player behind it.</summary>
    public static void Thin(this SceneObject effect)
    {
        const float Left = 0.3f;
        foreach (var particles in effect.FindAllBelow<ParticleSystem>())
        {
            particles.StartColor = particles.StartColor with { A = particles.StartColor.A * Left };
            particles.EndColor = particles.EndColor with { A = particles.EndColor.A * Left };
        }
    }

    public static void Add(this Templates templates, string name, ParticleData[] effect) => templates.Add(name, owner => owner.AddEffect(effect));

    public static void Add(this Templates templates, string name, FlameData flame) => templates.Add(name, owner => Flame.AddTo(owner, flame));
}
