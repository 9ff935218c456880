using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>Notices when a vehicle can't go on: it lies on its body, no wheel reaches the ground, and it gets nowhere.</summary>
internal sealed class Standstill
{
    private const float k_patience = 2;
    private const float k_way = 0.5f, k_turn = 60;      // a vehicle that still slides or rolls over may come back on its wheels

    private Vector2 m_place;
    private float m_angle, m_seconds;

    public bool IsFinal => m_seconds > k_patience;

    public void Forget() => m_seconds = 0;

    public void Step(Body shell, bool isOnWheels, bool isOnBody, float seconds)
    {
        bool moves = Vector2.Distance(shell.Position, m_place) > k_way || MathF.Abs(MathF.IEEERemainder(shell.Angle - m_angle, 360)) > k_turn;
        if (moves || isOnWheels || !isOnBody && m_seconds == 0)
        {
            m_place = shell.Position;
            m_angle = shell.Angle;
            m_seconds = 0;
        }
        else m_seconds += seconds;
    }
}
