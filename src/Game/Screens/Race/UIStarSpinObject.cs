using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>A star that flies to its place. It moves in real time, and stops exactly there.</summary>
public sealed class UIStarSpinObject : UIElement
{
    private const float k_turnsPerSecond = 1.5f;

    private Vector3? m_target;
    private float m_lerp;

    public bool HasTarget => m_target != null;

    public void Transition(Vector3 target)
    {
        m_target = target;
        m_lerp = 0;
    }

    protected override void UpdateCallback()
    {
        if (m_target is not { } target) return;
        m_lerp = MathF.Min(1, m_lerp + Time.RealDelta);
        Owner.Position = Vector3.Lerp(Owner.Position, target, m_lerp);
        Owner.LocalRotation = Pose.Turn(360 * k_turnsPerSecond * (1 - m_lerp));
        if (m_lerp >= 1) m_target = null;
    }
}
