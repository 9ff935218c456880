using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>
/// Landings raise dust, and it tells what they were worth. Wheels that come down along the ground draw it out into long bright bands
/// behind them; a crooked vehicle is swallowed by a cloud of its own.
/// </summary>
internal sealed class LandingDust(World world, List<TruckController.Axle> axles)
{
    private const float k_hop = 0.15f;
    private const float k_longestStream = 0.7f;         // seconds
    private const float k_backwards = 0.4f, k_alongWithIt = 0.85f;      // of the vehicle's speed

    private ParticleSystem? m_puffs, m_stream, m_cloud;
    private Trail[] m_bands = [];
    private float m_streamsFor;
    private TruckController.Axle? m_rear;

    /// <summary>A wheel comes down after a jump.</summary>
    public event Action<Blow>? Landed;

    public void Load(string environment, bool isPlayer)
    {
        Unload();
        m_puffs = world.AddVehicleEffect(environment + "Landing");
        m_stream = world.AddVehicleEffect(environment + "Stream");
        m_cloud = world.AddVehicleEffect(environment + "Cloud");
        m_bands = [.. m_stream?.Owner.FindAllBelow<Trail>() ?? []];
        if (isPlayer) return;
        foreach (var effect in (ParticleSystem?[])[m_puffs, m_stream, m_cloud]) effect?.Owner.Thin();
    }

    public void Unload()
    {
        foreach (var effect in (ParticleSystem?[])[m_puffs, m_stream, m_cloud])
            if (effect.IsAlive()) effect.Owner.Destroy();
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
        foreach (var axle in axles)
            foreach (var side in axle.m_sides) ShowLanding(side, seconds);
        if (m_stream.IsAlive()) ShowStream(m_stream, new Vector3(velocity, 0));
    }

    private void ShowLanding(TruckController.AxleWheel side, float seconds)
    {
        if (side.m_groundDetector is not { IsGrounded: true } detector)
        {
            side.m_airTime += seconds;
            return;
        }
        var blow = new Blow(-Vector2.Dot(detector.RelativeVelocity, new Vector2(detector.GroundNormal.X, detector.GroundNormal.Y)));
        if (side.m_airTime > k_hop && blow.Speed > Blow.k_least) Land(detector, blow);
        side.m_airTime = 0;
    }

    private void Land(GroundDetector wheel, Blow blow)
    {
        Landed?.Invoke(blow);
        if (!m_puffs.IsAlive() || m_streamsFor > 0) return;
        m_puffs.Data.Speed = float.Lerp(2, 5.5f, blow.Loudness);
        m_puffs.Data.Size = float.Lerp(0.4f, 1.15f, blow.Loudness);
        m_puffs.Strike(axles.Behind(wheel.Contact), wheel.GroundNormal);
    }

    private void ShowStream(ParticleSystem stream, Vector3 velocity)
    {
        // The very last wheels of a tank hang above the ground. A small hop doesn't break the bands.
        m_rear = m_streamsFor > 0 ? axles.FindLast(static axle => axle.IsGrounded && axle.Mount < 0) ?? m_rear : null;
        stream.IsEmitting = m_rear != null;
        foreach (var band in m_bands) band.IsEmitting = stream.IsEmitting;
        if (m_rear == null) return;
        stream.Data.Speed = k_backwards * velocity.Length();
        stream.Owner.Pose = stream.Owner.Pose with { Position = FootOf(m_rear), Rotation = Pose.Facing(-velocity, Vector3.UnitZ) };
    }

    private void Swallow(ParticleSystem cloud, float strength, Vector3 velocity)
    {
        cloud.Data.Size = float.Lerp(0.9f, 1.8f, strength);
        cloud.Data.Speed = float.Lerp(2.5f, 6, strength);
        var axle = axles.Find(axle => axle.IsGrounded) ?? axles[0];
        cloud.Drift = AlongGround(velocity, axle.m_left.m_groundDetector!) * k_alongWithIt;
        cloud.Strike(axles.Behind(PlaceOf(axle)), Vector3.UnitY);
    }

    // The vehicle still falls when its first wheel touches the ground, and would take the dust along into it.
    private static Vector3 AlongGround(Vector3 velocity, GroundDetector wheel) =>
        velocity - wheel.GroundNormal * Vector3.Dot(velocity, wheel.GroundNormal);

    private static Vector3 FootOf(TruckController.Axle axle) =>
        (axle.m_left.m_wheelCollider.Position + axle.m_right.m_wheelCollider.Position) / 2 - Vector3.UnitY * axle.m_wheelRadius;

    private static Vector3 PlaceOf(TruckController.Axle axle) => (axle.m_left.m_groundDetector!.Contact + axle.m_right.m_groundDetector!.Contact) / 2;
}
