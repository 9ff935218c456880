using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>
/// The end of a flight is worth what the player made of it. Wheels that come down along the ground turn the fall into speed, beyond what the
/// motor alone could reach; the more a vehicle leans, the more of its speed goes into its springs.
/// </summary>
internal sealed class Touchdown
{
    /// <summary>What is worth less to either side is a landing like any other, to eye and ear.</summary>
    public const float k_plain = 0.15f;

    private const float k_hop = 0.4f, k_longFlight = 1.2f, k_springs = 0.12f;       // seconds; the last is how long the springs take for it
    private const float k_along = 5, k_clean = 10, k_crooked = 46;              // degrees between the vehicle and the ground
    private const float k_mostWon = 0.3f, k_mostLost = 0.5f;                    // of its speed along the ground

    private float m_airTime, m_left;
    private bool m_wasOnBody;
    private Vector2 m_change;

    /// <summary>What it was worth: from 1, fast and along the ground, to -1, fast on its nose or tail.</summary>
    public event Action<float>? Ended;

    /// <param name="bodies">All that keep their speed or lose it together.</param>
    /// <param name="isOnBody">A vehicle that comes down on its roof or nose first wins nothing when it tips over onto its wheels.</param>
    public void Step(List<TruckController.Axle> axles, Body shell, List<Body> bodies, bool isOnBody, float topSpeed, float seconds)
    {
        m_wasOnBody |= isOnBody;
        if (FindGrounded(axles) is { } wheel) End(axles, shell, wheel, topSpeed);
        else m_airTime += seconds;
        if (m_left <= 0) return;
        foreach (var body in bodies) body.Velocity += m_change * (MathF.Min(seconds, m_left) / k_springs);
        m_left -= seconds;
    }

    public void Forget()
    {
        m_airTime = 0;
        m_wasOnBody = false;
        m_left = 0;
    }

    private void End(List<TruckController.Axle> axles, Body shell, GroundDetector wheel, float topSpeed)
    {
        float airTime = m_airTime;
        bool wasOnBody = m_wasOnBody;
        m_airTime = 0;
        m_wasOnBody = false;
        if (airTime < k_hop) return;
        var along = new Vector2(wheel.GroundNormal.Y, -wheel.GroundNormal.X);
        float worth = WorthOf(shell.Angle - float.RadiansToDegrees(Exact.Atan2(along.Y, along.X)));
        if (wasOnBody) worth = MathF.Min(worth, 0);
        float speed = Math.Clamp(Vector2.Dot(shell.Velocity, along), -topSpeed, topSpeed);
        m_change = along * (speed * worth * (worth > 0 ? k_mostWon * MathF.Min(airTime / k_longFlight, 1) : k_mostLost));
        m_left = k_springs;
        if (worth > 0) Roll(axles, Vector2.Dot(shell.Velocity + m_change, along));
        Ended?.Invoke(worth * MathF.Abs(speed) / topSpeed);
    }

    /// <param name="lean">In degrees, against the ground.</param>
    internal static float WorthOf(float lean)
    {
        lean = MathF.Abs(MathF.IEEERemainder(lean, 360));
        return lean < k_clean ? Math.Clamp((k_clean - lean) / (k_clean - k_along), 0, 1) : -MathF.Min((lean - k_clean) / (k_crooked - k_clean), 1);
    }

    /// <summary>Wheels that slid would brake what has just been won.</summary>
    private static void Roll(List<TruckController.Axle> axles, float speed)
    {
        foreach (var axle in axles)
            foreach (var side in axle.m_sides)
                if (side is { m_circle: { } circle, m_groundDetector.Rbody: { } wheel }) wheel.AngularVelocity = -float.RadiansToDegrees(speed / circle.Radius);
    }

    private static GroundDetector? FindGrounded(List<TruckController.Axle> axles)
    {
        foreach (var axle in axles)
            foreach (var side in axle.m_sides)
                if (side.m_groundDetector is { IsCarried: true } wheel) return wheel;
        return null;
    }
}
