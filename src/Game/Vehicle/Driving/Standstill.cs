using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>
/// Notices when a vehicle can't go on: it has come to rest where none can stand, or the pedals don't move it any more. Who only waits presses
/// none, and may do so as long as there is fuel.
/// </summary>
internal sealed class Standstill
{
    private const float k_lying = 2, k_pushing = 6;     // seconds
    private const float k_way = 2, k_turn = 60;         // a vehicle that still slides fast or rolls over may come back on its wheels
    private const float k_step = 2.5f, k_response = 2;  // a pedal moves any free vehicle so many metres in so many seconds
    private const float k_room = 6;                     // who is caught gets no further than that, to and fro

    private Vector2 m_place, m_spot, m_middle;
    private float m_angle, m_lying, m_resting, m_pushing;

    public bool IsFinal => m_lying > k_lying || m_pushing > k_pushing;

    public void Forget() => m_lying = m_resting = m_pushing = 0;

    /// <param name="isStanding">On its wheels, or a pedal may still bring it down on them.</param>
    /// <param name="touches">Anything, with whatever part.</param>
    /// <param name="isDriven">By a pedal that should move it: in free flight, none does.</param>
    public void Step(Body shell, bool isStanding, bool touches, bool isDriven, float seconds)
    {
        Lie(shell, isStanding, touches, seconds);
        Push(shell.Position, isDriven, seconds);
    }

    private void Lie(Body shell, bool isStanding, bool touches, float seconds)
    {
        bool moves = Vector2.Distance(shell.Position, m_place) > k_way || MathF.Abs(MathF.IEEERemainder(shell.Angle - m_angle, 360)) > k_turn;
        if (moves || isStanding || !touches && m_lying == 0)
        {
            m_place = shell.Position;
            m_angle = shell.Angle;
            m_lying = 0;
        }
        else m_lying += seconds;
    }

    private void Push(Vector2 place, bool isDriven, float seconds)
    {
        m_resting += seconds;
        if (Vector2.Distance(place, m_spot) > k_step)
        {
            m_spot = place;
            m_resting = 0;
        }
        if (Vector2.Distance(place, m_middle) > k_room)
        {
            m_middle = place;
            m_pushing = 0;
        }
        else if (isDriven && m_resting > k_response) m_pushing += seconds;
    }
}
