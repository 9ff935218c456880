/*
 * Strikes sparks where a shell hits hard and a splash where the vehicle plunges into water. Load
 * creates both effects, Unload destroys them, and Show, called in between with the seconds passed,
 * tests the shells for hits but only the first of them for water. Once the splash effect is gone,
 * Splashed isn't raised either.
 */
using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>Hits strike sparks, and rivers splash.</summary>
internal sealed class ImpactEffects(World world, List<GroundDetector> shells)
{
    private const float k_hit = 4.5f, k_betweenHits = 0.15f;
    private const float k_plunge = 4;

    private ParticleSystem? m_hitSparks, m_splash;
    private float m_sinceHit;
    private bool m_isUnderWater;

    /// <summary>It has fallen into a river.</summary>
    public event Action? Splashed;

    public void Load()
    {
        Unload();
        m_hitSparks = world.AddVehicleEffect("HitSparks");
        m_splash = world.AddVehicleEffect("Splash");
    }

    public void Unload()
    {
        foreach (var effect in (ParticleSystem?[])[m_hitSparks, m_splash])
            if (effect.IsAlive()) effect.Owner.Destroy();
        m_hitSparks = m_splash = null;
    }

    public void Show(float seconds)
    {
        m_sinceHit += seconds;
        foreach (var detector in shells) ShowHit(detector);
        if (m_splash.IsAlive() && shells[0].Rbody is { } body) ShowSplash(m_splash, body);
    }

    private void ShowHit(GroundDetector detector)
    {
        // The shells share one timer, so the first hit silences the others in the same call and
        // for 0.15 seconds after.
        if (!detector.IsGrounded || m_sinceHit < k_betweenHits || detector.Blow < k_hit || !m_hitSparks.IsAlive()) return;
        m_sinceHit = 0;
        m_hitSparks.Strike(detector.Contact, new Vector3(-detector.RelativeVelocity, 0));
    }

    private void ShowSplash(ParticleSystem splash, Body body)
    {
        bool wasUnderWater = m_isUnderWater;
        float? water = Game.Course?.WaterAt(body.Position.X);
        // Where there is no water, the comparison with null is false.
        m_isUnderWater = body.Position.Y < water;
        // Only the step from above to below counts. A slow entry uses it up too: no splash until
        // the vehicle has come out again.
        if (!m_isUnderWater || wasUnderWater || body.Velocity.Y > -k_plunge) return;
        Splashed?.Invoke();
        splash.Strike(new Vector3(body.Position.X, water!.Value, body.Owner.Position.Z), Vector3.UnitY);
    }
}
