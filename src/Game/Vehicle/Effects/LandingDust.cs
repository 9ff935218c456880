using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>
/// Landings raise dust, and it tells what they were worth. Wheels that come down along the ground draw it out into long bright bands
/// behind them; a crooked vehicle is swallowed by a cloud of its own. Around a hard landing it flies up in a ring.
/// </summary>
internal sealed class LandingDust(World world, List<TruckController.Axle> axles)
{
    private const int k_thinRing = 10;       // puffs
    private const float k_hop = 0.15f, k_heavy = 0.1f, k_betweenRings = 0.25f;
    private const float k_longestStream = 0.7f;         // seconds
    private const float k_backwards = 0.4f, k_alongWithIt = 0.85f, k_besideIt = 0.6f;      // of the vehicle's speed

    private static readonly Vector3 s_atWheels = new(-0.8f, 0, 1.9f);       // mostly behind the vehicle, so that the player never loses sight of it

    private ParticleSystem? m_puffs, m_ring, m_stream, m_cloud;
    private Trail[] m_bands = [];
    private int m_fullRing;
    private float m_streamsFor, m_sinceRing;
    private TruckController.Axle? m_rear;

    /// <summary>A wheel comes down after a jump.</summary>
    public event Action<Blow>? Landed;

    public void Load(string environment, bool isPlayer)
    {
        Unload();
        m_puffs = world.AddVehicleEffect(environment + "Landing");
        m_ring = world.AddVehicleEffect(environment + "Ring");
        m_fullRing = m_ring?.Burst ?? 0;
        m_stream = world.AddVehicleEffect(environment + "Stream");
        m_cloud = world.AddVehicleEffect(environment + "Cloud");
        m_bands = [.. m_stream?.Owner.FindAllBelow<Trail>() ?? []];
        if (isPlayer) return;
        foreach (var effect in (ParticleSystem?[])[m_puffs, m_ring, m_stream, m_cloud]) effect?.Owner.Thin();
    }

    public void Unload()
    {
        foreach (var effect in (ParticleSystem?[])[m_puffs, m_ring, m_stream, m_cloud])
            if (effect.IsAlive()) effect.Owner.Destroy();
        m_puffs = null;
        m_ring = null;
        m_stream = null;
        m_cloud = null;
        m_bands = [];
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

    /// <summary>To be called in each step.</summary>
    public void Show(Vector2 velocity, float seconds)
    {
        m_streamsFor = MathF.Max(m_streamsFor - seconds, 0);
        m_sinceRing += seconds;
        foreach (var axle in axles)
            foreach (var side in axle.m_sides) ShowLanding(side, velocity, seconds);
        if (m_stream.IsAlive()) ShowStream(m_stream, new Vector3(velocity, 0));
    }

    private void ShowLanding(TruckController.AxleWheel side, Vector2 velocity, float seconds)
    {
        if (side.m_groundDetector is not { IsGrounded: true } detector)
        {
            side.m_airTime += seconds;
            return;
        }
        var blow = new Blow(-Vector2.Dot(detector.RelativeVelocity, new Vector2(detector.GroundNormal.X, detector.GroundNormal.Y)));
        if (side.m_airTime > k_hop && blow.Speed > Blow.k_least) Land(detector, blow, velocity);
        side.m_airTime = 0;
    }

    private void Land(GroundDetector wheel, Blow blow, Vector2 velocity)
    {
        Landed?.Invoke(blow);
        if (blow.Force > k_heavy && m_sinceRing > k_betweenRings && m_ring.IsAlive()) ThrowRing(m_ring, wheel, blow.Force, new Vector3(velocity, 0));
        if (!m_puffs.IsAlive() || m_streamsFor > 0) return;
        m_puffs.StartSpeed = float.Lerp(2, 5.5f, blow.Loudness);
        m_puffs.StartSize = float.Lerp(0.4f, 1.15f, blow.Loudness);
        m_puffs.Strike(wheel.Contact, wheel.GroundNormal);
    }

    private void ThrowRing(ParticleSystem ring, GroundDetector wheel, float force, Vector3 velocity)
    {
        m_sinceRing = 0;
        ring.Burst = (int)float.Lerp(k_thinRing, m_fullRing, force);
        ring.StartSpeed = float.Lerp(8, 18, force);
        ring.StartSize = float.Lerp(0.4f, 1.1f, force);
        ring.Drift = AlongGround(velocity, wheel) * k_besideIt;
        var middle = (FootOf(axles[0]) + FootOf(axles[^1])) / 2;
        ring.Strike(middle - wheel.GroundNormal * Vector3.Dot(middle - wheel.Contact, wheel.GroundNormal), wheel.GroundNormal);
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
        var axle = axles.Find(axle => axle.IsGrounded) ?? axles[0];
        cloud.Drift = AlongGround(velocity, axle.m_left.m_groundDetector!) * k_alongWithIt;
        cloud.Strike(PlaceOf(axle) + s_atWheels, Vector3.UnitY);
    }

    // The vehicle still falls when its first wheel touches the ground, and would take the dust along into it.
    private static Vector3 AlongGround(Vector3 velocity, GroundDetector wheel) =>
        velocity - wheel.GroundNormal * Vector3.Dot(velocity, wheel.GroundNormal);

    private static Vector3 FootOf(TruckController.Axle axle) =>
        (axle.m_left.m_wheelCollider.Position + axle.m_right.m_wheelCollider.Position) / 2 - Vector3.UnitY * axle.m_wheelRadius;

    private static Vector3 PlaceOf(TruckController.Axle axle) => (axle.m_left.m_groundDetector!.Contact + axle.m_right.m_groundDetector!.Contact) / 2;
}
