using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>
/// Lets speed, jumps and landings be felt: the camera steps back with speed. From a flying vehicle it steps back further, to show the place to
/// land. It steps back where the road is steep, rises before a climb and sinks before a descent, gives way a little when the vehicle lands, and is
/// drawn to it by a hard blow. When the vehicle falls into a gap, the camera sinks too and has it in the middle of the picture. It never shakes.
/// </summary>
internal sealed class CameraBreath
{
    private const float k_speedReach = 0.02f;                                               // of its usual distance, for each unit of speed
    private const float k_usualAspect = 16 / 9f;            // of a wider window, the picture is lower: from as near, it would cut off jumps

    // How far left of the picture's middle the vehicle is, in shares of half the width.
    private const float k_place = 0.41f, k_speedPlace = 0.0115f, k_mostPlace = 0.66f, k_backPlace = 0.06f;
    private const float k_heightReach = 0.9f, k_heightSink = 0.65f, k_carriedSink = 0.2f, k_freeHeight = 2, k_mostHeight = 30;
    private const float k_top = 0.22f, k_headroom = 5.5f;                                   // the upper edge of the picture, for each unit of distance
    private const float k_ahead = 18, k_hillShare = 0.25f, k_mostRise = 0.6f, k_dipShare = 0.34f, k_mostSink = 3.7f;
    private const float k_steep = 2, k_steepReach = 0.7f, k_mostSteepReach = 4;
    private const float k_steepPlace = 0.035f;              // further left, on a climb the wheels would stand on the brake pedal of the display
    private const float k_unhurried = 0.9f, k_lively = 0.45f;                               // seconds
    private const float k_shortHop = 0.25f, k_hardest = 12, k_give = 0.14f, k_giveSeconds = 0.16f;
    private const float k_fallDepth = 2.5f;
    private const float k_pull = 34, k_pullSeconds = 0.2f;      // the first is its speed after the hardest blow

    // Where a bridge falls behind the vehicle, more of what lies behind.
    private static readonly Vector3 s_forShow = new(-3, 0.6f, 3.5f);

    // Where the driver has to brake, the danger must be in the picture early enough, and stay there while the vehicle waits.
    private static readonly Vector3 s_forStop = new(2, 0.6f, 6);

    // In a gap, the splash must be in the picture: the followed point stays above the water.
    private static readonly Vector3 s_forFall = new(0, -2, 5);

    // How far the vehicle is left of the picture's middle, below the camera and away from it.
    private Vector3? m_way;
    private Vector3 m_speed;
    private float m_dip, m_dipSpeed, m_pull, m_pullSpeed;
    private float m_airTime, m_fall;

    /// <summary>Where the camera stands besides its usual place, one frame later.</summary>
    /// <param name="fall">As in <see cref="FallOf"/>.</param>
    /// <param name="turn">How far the camera looks ahead, in degrees.</param>
    /// <param name="halfWidth">Of the picture, one unit ahead.</param>
    public Vector3 Advance(TruckController truck, float fall, float turn, float halfWidth, float seconds)
    {
        float height = HeightOf(truck);
        var target = FindWay(truck, halfWidth, height, fall);
        var way = m_way is { } before ? Damping.Step(before, target, ref m_speed, height + fall > 0 ? k_lively : k_unhurried, seconds) : target;
        m_way = way;
        GiveWay(truck, seconds);
        m_pull = Damping.Step(m_pull, 0, ref m_pullSpeed, k_pullSeconds, seconds);
        float aside = MathF.Tan(MathF.Atan(way.X / way.Z) - float.DegreesToRadians(turn));
        return new Vector3(way.Z * aside, way.Y + m_dip, -way.Z) * (1 - m_pull / way.Z) - MainCamera.RaceOffset;
    }

    /// <summary>A hard landing or a crash brings it nearer for a moment.</summary>
    /// <param name="force">From 0 to 1.</param>
    public void Feel(float force) => m_pullSpeed = MathF.Max(m_pullSpeed, force * k_pull);

    public void Rest()
    {
        m_way = null;
        m_speed = Vector3.Zero;
        m_dip = m_dipSpeed = m_pull = m_pullSpeed = m_airTime = 0;
    }

    private static Vector3 FindWay(TruckController truck, float halfWidth, float height, float fall)
    {
        var velocity = truck.RigidBodyNear.Velocity;
        float pace = velocity.Length();         // the same all the way around a loop
        float rise = RiseAhead(truck), steep = Math.Clamp((MathF.Abs(rise) - k_steep) * k_steepReach, 0, k_mostSteepReach);
        float reach = 1 + pace * k_speedReach;
        float distance = -MainCamera.RaceOffset.Z * reach + height * k_heightReach + steep;
        float above = MainCamera.RaceOffset.Y * reach + Math.Clamp(rise * (rise > 0 ? k_hillShare : k_dipShare), -k_mostSink, k_mostRise)
            - height * (truck.DrivesUpright ? k_carriedSink : k_heightSink);
        // From further down, a vehicle that flies high would leave the picture at the top, and its mascot before it.
        above = MathF.Max(above, k_headroom - k_top * distance);
        distance *= MathF.Max(truck.World.Screen.Aspect / k_usualAspect, 1);
        var way = new Vector3(distance * halfWidth * (PlaceOf(truck, velocity.X) - steep * k_steepPlace) * (1 - fall), above, distance) + s_forFall * fall;
        if (Game.Course is not { } course) return way;
        return course.StopAfter(truck.PlayerPosition) != null ? way + s_forStop : course.HasShowBehind(truck.PlayerPosition) ? way + s_forShow : way;
    }

    /// <summary>A driver who reverses wants to see where to. A loop leads back for only a moment, and the whole land would swing to and fro.</summary>
    private static float PlaceOf(TruckController truck, float speed) =>
        speed > 0 ? MathF.Min(k_place + speed * k_speedPlace, k_mostPlace) : truck.DrivesUpright ? MathF.Max(k_place + speed * k_backPlace, 0) : k_place;

    /// <summary>Above the track: in a jump, and in a loop.</summary>
    private static float HeightOf(TruckController truck)
    {
        if (truck.IsDead || Game.Course?.Line is not { } line) return 0;
        return Math.Clamp(truck.PlayerHeight - line.HeightAt(truck.PlayerPosition) - k_freeHeight, 0, k_mostHeight);
    }

    /// <summary>How far a vehicle has fallen into a gap, from 0 to 1 for deep below its edges.</summary>
    public static float FallOf(TruckController truck)
    {
        if (Game.Course is not { } course || course.WaterAt(truck.PlayerPosition) == null || truck is { AreWheelsGrounded: true, IsDead: false }) return 0;
        return Math.Clamp((course.Line.HeightAt(truck.PlayerPosition) - truck.PlayerHeight) / k_fallDepth, 0, 1);
    }

    private static float RiseAhead(TruckController truck)
    {
        if (truck.IsDead || Game.Course?.Line is not { } line) return 0;
        return line.HeightAt(truck.PlayerPosition + k_ahead) - line.HeightAt(truck.PlayerPosition);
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
