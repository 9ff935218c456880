using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>How toys that watch a race jump for joy while a vehicle is near: each at its own height and pace.</summary>
public sealed class Cheer
{
    private const float k_waking = 1.2f;        // seconds until all of them jump, or none
    private const float k_jumpsPerSecond = 1.7f, k_squash = 0.12f;

    private float m_joy;
    private double m_now;

    public void Rest() => m_joy = 0;

    /// <summary>Returns whether anybody moves.</summary>
    public bool GoOn(bool isNear, Time time)
    {
        float before = m_joy;
        m_joy = Math.Clamp(m_joy + (isNear ? 1 : -1) * time.Delta / k_waking, 0, 1);
        m_now = time.Now;
        return m_joy > 0 || before > 0;
    }

    /// <param name="usual">Where the toy stands.</param>
    /// <param name="number">Different for each in a group.</param>
    /// <param name="high">How high the highest of them jump.</param>
    public Pose Move(in Pose usual, int number, float high)
    {
        if (m_joy == 0) return usual;
        float own = number * 0.618f % 1, turn = (float)(m_now * k_jumpsPerSecond * (0.85f + 0.3f * own) + own * 7) % 1;
        float height = 4 * turn * (1 - turn) * m_joy * (0.6f + 0.4f * own);         // the curve of a thrown ball
        float tall = 1 + k_squash * m_joy * (2 * height - 0.7f);
        return usual with { Position = usual.Position + new Vector3(0, height * high, 0), Scale = usual.Scale * new Vector3(2 - tall, tall, 2 - tall) };
    }
}
