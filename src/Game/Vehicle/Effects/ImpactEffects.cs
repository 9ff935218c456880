using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>Hits strike sparks, rivers splash, and fast wheels leave dust hanging behind them.</summary>
internal sealed class ImpactEffects(World world, List<TruckController.Axle> axles, List<GroundDetector> shells)
{
    private const float k_hit = 4.5f, k_betweenHits = 0.15f;
    private const float k_dustySpeed = 5, k_dustPerSpeed = 2.4f, k_mostDust = 24;

    private const float k_plunge = 4;

    private ParticleSystem? m_hitSparks, m_dustTrail, m_splash;
    private float m_sinceHit;
    private bool m_isUnderWater;

    /// <summary>It has fallen into a river.</summary>
    public event Action? Splashed;

    public void Load(string environment)
    {
        Unload();
        m_dustTrail = Add(environment + "Trail");
        m_hitSparks = Add("HitSparks");
        m_splash = Add("Splash");
    }

    public void Unload()
    {
        foreach (var effect in (ParticleSystem?[])[m_dustTrail, m_hitSparks, m_splash])
            if (effect.IsAlive()) effect.Owner.Destroy();
        m_dustTrail = m_hitSparks = m_splash = null;
    }

    /// <param name="speed">Along the track.</param>
    public void Show(float speed, bool isAlive, float seconds)
    {
        m_sinceHit += seconds;
        foreach (var detector in shells) ShowHit(detector);
        if (m_splash.IsAlive() && shells[0].Rbody is { } body) ShowSplash(m_splash, body);
        if (m_dustTrail.IsAlive()) ShowDustTrail(m_dustTrail, speed, isAlive);
    }

    private ParticleSystem? Add(string name)
    {
        if (world.Templates.Find(name) is not { } template) return null;
        var effect = world.Create(template);
        effect.Tag = Tags.k_truckAsset;
        effect.IsKept = true;
        return effect.Require<ParticleSystem>();
    }

    private void ShowHit(GroundDetector detector)
    {
        if (!detector.IsGrounded || m_sinceHit < k_betweenHits || detector.Blow < k_hit || !m_hitSparks.IsAlive()) return;
        m_sinceHit = 0;
        Burst(m_hitSparks, detector.Contact, new Vector3(-detector.RelativeVelocity, 0));
    }

    private void ShowSplash(ParticleSystem splash, Body body)
    {
        bool wasUnderWater = m_isUnderWater;
        float? water = Game.Course?.WaterAt(body.Position.X);
        m_isUnderWater = body.Position.Y < water;
        if (!m_isUnderWater || wasUnderWater || body.Velocity.Y > -k_plunge) return;
        Splashed?.Invoke();
        Burst(splash, new Vector3(body.Position.X, water!.Value, body.Owner.Position.Z), Vector3.UnitY);
    }

    private static void Burst(ParticleSystem particles, Vector3 place, Vector3 direction)
    {
        particles.Owner.Pose = particles.Owner.Pose with { Position = place, Rotation = Pose.Facing(direction, Vector3.UnitZ) };
        particles.Stop();
        particles.Play();
    }

    private void ShowDustTrail(ParticleSystem dust, float speed, bool isAlive)
    {
        // The very last wheels of a tank hang above the ground.
        var rear = isAlive ? axles.FindLast(static axle => axle.IsGrounded && axle.Mount < 0) : null;
        dust.IsEmitting = rear != null;
        if (rear == null) return;
        dust.Rate = Math.Clamp((MathF.Abs(speed) - k_dustySpeed) * k_dustPerSpeed, 0, k_mostDust);
        dust.Owner.Position = (rear.m_left.m_groundDetector!.Contact + rear.m_right.m_groundDetector!.Contact) / 2;
    }
}
