using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>
/// Landings raise dust, and it tells what they were worth. Wheels that come down along the ground draw it out into long bright bands
/// behind them; a crooked vehicle is swallowed by a cloud of its own.
/// </summary>
internal sealed class LandingDust(World world, List<TruckController.Axle> axles)
{
    private const float k_hop = 0.15f, k_softLanding = 3, k_hardLanding = 11;
    private const float k_longestStream = 0.7f;         // seconds
    private const float k_backwards = 0.4f, k_alongWithIt = 0.85f;      // of the vehicle's speed

    private static readonly Vector3 s_atWheels = new(-0.8f, 0, -1.1f);      // around the near rear wheel: the driver must never lose sight of his vehicle

    private ParticleSystem? m_puffs, m_stream, m_cloud;
    private Trail[] m_bands = [];
    private float m_streamsFor;
    private TruckController.Axle? m_rear;

    /// <summary>A wheel comes down after a jump, from softly at 0 to hard at 1.</summary>
    public event Action<float>? Landed;

    public void Load(string environment)
    {
        Unload();
        m_puffs = Add(environment + "Landing");
        m_stream = Add(environment + "Stream");
        m_cloud = Add(environment + "Cloud");
        m_bands = [.. m_stream?.Owner.FindAllBelow<Trail>() ?? []];
    }

    public void Unload()
    {
        foreach (var effect in (ParticleSystem?[])[m_puffs, m_stream, m_cloud])
            if (effect.IsAlive()) effect.Owner.Destroy();
        (m_puffs, m_stream, m_cloud, m_bands) = (null, null, null, []);
    }

    /// <summary>A new run begins without what still streamed behind the last one.</summary>
    public void Forget() => m_streamsFor = 0;

    /// <summary>The end of a longer flight.</summary>
    /// <param name="worth">From -1 to 1, as the touchdown says.</param>
    /// <param name="velocity">Of the vehicle, from now on.</param>
    public void TouchDown(float worth, Vector2 velocity)
    {
        if (worth > Touchdown.k_plain) m_streamsFor = k_longestStream * worth;
        else if (worth < -Touchdown.k_plain && m_cloud.IsAlive()) Swallow(m_cloud, -worth, new Vector3(velocity, 0));
    }

    /// <summary>In each step.</summary>
    public void Show(Vector2 velocity, float seconds)
    {
        m_streamsFor = MathF.Max(m_streamsFor - seconds, 0);
        foreach (var axle in axles)
            foreach (var side in axle.m_sides) ShowLanding(side, seconds);
        if (m_stream.IsAlive()) ShowStream(m_stream, new Vector3(velocity, 0));
    }

    private ParticleSystem? Add(string name)
    {
        if (world.Templates.Find(name) is not { } template) return null;
        var effect = world.Create(template);
        (effect.Tag, effect.IsKept) = (Tags.k_truckAsset, true);
        return effect.Require<ParticleSystem>();
    }

    private void ShowLanding(TruckController.AxleWheel side, float seconds)
    {
        if (side.m_groundDetector is not { IsGrounded: true } detector)
        {
            side.m_airTime += seconds;
            return;
        }
        float speed = -Vector2.Dot(detector.RelativeVelocity, new Vector2(detector.GroundNormal.X, detector.GroundNormal.Y));
        if (side.m_airTime > k_hop && speed > k_softLanding)
            Land(detector, Math.Clamp((speed - k_softLanding) / (k_hardLanding - k_softLanding), 0, 1));
        side.m_airTime = 0;
    }

    private void Land(GroundDetector wheel, float strength)
    {
        Landed?.Invoke(strength);
        if (!m_puffs.IsAlive() || m_streamsFor > 0) return;
        m_puffs.StartSpeed = float.Lerp(2, 5.5f, strength);
        m_puffs.StartSize = float.Lerp(0.5f, 1.15f, strength);
        Burst(m_puffs, wheel.Contact, wheel.GroundNormal);
    }

    private void ShowStream(ParticleSystem stream, Vector3 velocity)
    {
        // The very last wheels of a tank hang above the ground. A small hop doesn't break the bands.
        m_rear = m_streamsFor > 0 ? axles.FindLast(static axle => axle.IsGrounded && axle.Mount < 0) ?? m_rear : null;
        stream.IsEmitting = m_rear != null;
        foreach (var band in m_bands) band.IsEmitting = stream.IsEmitting;
        if (m_rear == null) return;
        stream.StartSpeed = k_backwards * velocity.Length();
        stream.Owner.Pose = stream.Owner.Pose with { Position = FootOf(m_rear), Rotation = Pose.Facing(-velocity, Vector3.UnitZ) };
    }

    private void Swallow(ParticleSystem cloud, float strength, Vector3 velocity)
    {
        cloud.StartSize = float.Lerp(0.9f, 1.8f, strength);
        cloud.StartSpeed = float.Lerp(2.5f, 6, strength);
        cloud.Drift = velocity * k_alongWithIt;
        Burst(cloud, PlaceOf(axles.Find(axle => axle.IsGrounded) ?? axles[0]) + s_atWheels, Vector3.UnitY);
    }

    private static void Burst(ParticleSystem particles, Vector3 place, Vector3 direction)
    {
        particles.Owner.Pose = particles.Owner.Pose with { Position = place, Rotation = Pose.Facing(direction, Vector3.UnitZ) };
        particles.Stop();
        particles.Play();
    }

    private static Vector3 FootOf(TruckController.Axle axle) =>
        (axle.m_left.m_wheelCollider.Position + axle.m_right.m_wheelCollider.Position) / 2 - Vector3.UnitY * axle.m_wheelRadius;

    private static Vector3 PlaceOf(TruckController.Axle axle) => (axle.m_left.m_groundDetector!.Contact + axle.m_right.m_groundDetector!.Contact) / 2;
}
