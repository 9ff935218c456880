using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>
/// Lets speed, jumps and landings be felt: the camera follows to <see cref="CameraPlace"/> without haste, gives way a little when the vehicle lands, and
/// is drawn to it by a hard blow. It never shakes.
/// </summary>
internal sealed class CameraBreath
{
    private const float k_unhurried = 0.7f, k_lively = 0.35f, k_afterBrake = 1.2f;         // seconds

    // Seconds. So long from the end of a jump on, the camera hurries back: players have seen where they land, and the wall below would fill the picture.
    private const float k_return = 1.3f, k_hurried = 0.3f;

    private const float k_rolling = 1;                          // so fast back, it hurries, too: the road turns from a climb into a descent

    private const float k_shortHop = 0.25f, k_hardest = 12, k_give = 0.14f, k_giveSeconds = 0.16f;
    private const float k_pull = 34, k_pullSeconds = 0.2f;      // the first is its speed after the hardest blow

    // As in CameraPlace.
    private readonly Detour m_detour = new();
    private Vector3? m_way;
    private Vector3 m_speed;
    private float m_dip, m_dipSpeed, m_pull, m_pullSpeed;
    private float m_airTime, m_fall, m_lag, m_held, m_returning;

    /// <summary>Where the camera stands besides its usual place, one frame later.</summary>
    /// <param name="place">The followed point.</param>
    /// <param name="fall">As in <see cref="CameraPlace.FallOf"/>.</param>
    /// <param name="spectacle">What the vehicle drives through.</param>
    /// <param name="lag">How far the followed point is behind the vehicle.</param>
    /// <param name="halfWidth">Of the picture, one unit ahead.</param>
    public Vector3 Advance(
        TruckController truck, Vector2 place, float fall, Course.Spectacle? spectacle, float lag, LookAhead look, float halfWidth, float seconds)
    {
        var target = CameraPlace.Find(truck, place, fall, spectacle, look, halfWidth);
        bool flies = fall > 0 || (CameraPlace.HeightOf(truck) > 0 && !CameraPlace.IsLanding(truck));
        m_returning = flies ? k_return : MathF.Max(m_returning - seconds, 0);
        float time = spectacle != null ? k_unhurried : flies ? k_lively
            : m_returning > 0 || truck.RigidBodyNear.Velocity.X < -k_rolling ? k_hurried : k_unhurried;
        var way = m_way is { } before ? Damping.Step(before, target, ref m_speed, time, seconds) : target;
        m_way = way;
        way.X -= HoldBack(truck, lag, seconds);
        GiveWay(truck, seconds);
        m_pull = Damping.Step(m_pull, 0, ref m_pullSpeed, k_pullSeconds, seconds);
        // Wherever the camera looks, the vehicle stays at its place in the picture.
        float aside = MathF.Tan(MathF.Atan(way.X / way.Z) - float.DegreesToRadians(look.Turn));
        float above = MathF.Tan(MathF.Atan(way.Y / way.Z) + float.DegreesToRadians(look.Down));
        var detour = m_detour.Advance(spectacle, place, seconds);
        return new Vector3(detour, 0) + new Vector3(way.Z * aside, way.Z * above + m_dip, -way.Z) * (1 - m_pull / way.Z) - MainCamera.RaceOffset;
    }

    /// <summary>A hard landing or a crash brings it nearer for a moment.</summary>
    /// <param name="force">From 0 to 1.</param>
    public void Feel(float force) => m_pullSpeed = MathF.Max(m_pullSpeed, force * k_pull);

    public void Rest()
    {
        m_way = null;
        m_detour.Rest();
        m_speed = Vector3.Zero;
        m_dip = m_dipSpeed = m_pull = m_pullSpeed = m_airTime = m_lag = m_held = m_returning = 0;
    }

    /// <summary>
    /// The followed point is behind a fast vehicle, and catches up as soon as it brakes. The camera takes its time: otherwise, the vehicle would slide
    /// aside, with its rear wheels onto the brake pedal of the display.
    /// </summary>
    private float HoldBack(TruckController truck, float lag, float seconds)
    {
        float change = lag - m_lag;
        m_lag = lag;
        if (CameraPlace.Brakes(truck) || change > 0) m_held = MathF.Max(m_held - change, 0);
        return m_held *= MathF.Exp(-seconds / k_afterBrake);
    }

    private void GiveWay(TruckController truck, float seconds)
    {
        if (!truck.AreWheelsGrounded)
        {
            m_airTime += seconds;
            m_fall = -truck.RigidBodyNear.Velocity.Y;
        }
        else
        {
            if (m_airTime > k_shortHop) m_dipSpeed -= Math.Clamp(m_fall, 0, k_hardest) * k_give / k_giveSeconds;
            m_airTime = 0;
        }
        m_dip = Damping.Step(m_dip, 0, ref m_dipSpeed, k_giveSeconds, seconds);
    }
}
