using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>
/// Lets speed, jumps and landings be felt: the camera steps back from a fast or flying vehicle, so that the way ahead and the place
/// to land are in the picture, steps back and rises before a climb and sinks before a descent, and gives way a little when it lands. It never turns
/// and never shakes.
/// </summary>
internal sealed class CameraBreath
{
    private const float k_lead = 0.16f, k_calm = 0.35f, k_speedReach = 0.12f;               // for each unit of speed
    private const float k_heightReach = 0.75f, k_heightSink = 0.42f, k_carriedSink = 0.2f, k_freeHeight = 2, k_mostHeight = 30;
    private const float k_top = 0.2f, k_headroom = 6.5f;                                    // the upper edge of the picture, for each unit of distance
    private const float k_ahead = 13, k_hillShare = 0.32f, k_mostRise = 2.4f, k_mostSink = 3;
    private const float k_climb = 2, k_climbReach = 0.5f, k_mostClimbReach = 3.4f;
    private const float k_unhurried = 0.9f, k_lively = 0.45f;                               // seconds
    private const float k_shortHop = 0.25f, k_hardest = 12, k_give = 0.14f, k_giveSeconds = 0.16f;

    // Where a bridge falls behind the vehicle, more of what lies behind.
    private static readonly Vector3 s_forShow = new(-4, 1.2f, -6);

    private Vector3 m_offset, m_speed;
    private float m_dip, m_dipSpeed;
    private float m_airTime, m_fall;

    /// <summary>Where the camera stands besides its usual place, one frame later.</summary>
    public Vector3 Advance(TruckController truck, float seconds)
    {
        float height = HeightOf(truck), speed = truck.RigidBodyNear.Velocity.X;
        // On the way back in a loop the camera stays behind, or the whole land would swing to and fro.
        float lead = speed * (speed < 0 && height > 0 ? -k_calm : k_lead);
        float rise = RiseAhead(truck), climb = Math.Clamp((rise - k_climb) * k_climbReach, 0, k_mostClimbReach);
        float sink = IsCarried(truck) ? k_carriedSink : k_heightSink;
        var target = new Vector3(
            lead, Math.Clamp(rise * k_hillShare, -k_mostSink, k_mostRise) - height * sink, -MathF.Abs(speed) * k_speedReach - height * k_heightReach - climb);
        target.Y = MathF.Max(target.Y, LowestFor(target.Z));
        if (Game.Course?.HasShowBehind(truck.PlayerPosition) == true) target += s_forShow;
        m_offset = Damping.Step(m_offset, target, ref m_speed, height > 0 ? k_lively : k_unhurried, seconds);
        GiveWay(truck, seconds);
        return m_offset with { Y = m_offset.Y + m_dip };
    }

    /// <summary>From further down, a vehicle that flies high would leave the picture at the top, and its mascot before it.</summary>
    private static float LowestFor(float reach) => k_headroom - MainCamera.RaceOffset.Y - k_top * (-MainCamera.RaceOffset.Z - reach);

    public void Rest()
    {
        m_offset = m_speed = Vector3.Zero;
        m_dip = m_dipSpeed = m_airTime = 0;
    }

    /// <summary>Above the track: in a jump, and in a loop.</summary>
    private static float HeightOf(TruckController truck)
    {
        if (truck.IsDead || Game.Course?.Line is not { } line) return 0;
        return Math.Clamp(truck.PlayerHeight - line.HeightAt(truck.PlayerPosition) - k_freeHeight, 0, k_mostHeight);
    }

    /// <summary>Upright on its wheels, as on a lift: it isn't about to land, so the ground below matters less.</summary>
    private static bool IsCarried(TruckController truck)
    {
        const float Upright = 0.7f;
        return truck.AreWheelsGrounded && truck.RigidBodyNear.Up.Y > Upright;
    }

    private static float RiseAhead(TruckController truck)
    {
        if (truck.IsDead || Game.Course?.Line is not { } line) return 0;
        return line.HeightAt(truck.PlayerPosition + k_ahead) - line.HeightAt(truck.PlayerPosition);
    }

    private void GiveWay(TruckController truck, float seconds)
    {
        if (!truck.AreWheelsGrounded) (m_airTime, m_fall) = (m_airTime + seconds, -truck.RigidBodyNear.Velocity.Y);
        else
        {
            if (m_airTime > k_shortHop) m_dipSpeed -= Math.Clamp(m_fall, 0, k_hardest) * k_give / k_giveSeconds;
            m_airTime = 0;
        }
        m_dip = Damping.Step(m_dip, 0, ref m_dipSpeed, k_giveSeconds, seconds);
    }
}
