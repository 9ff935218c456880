using Engine;

namespace BobbleRally;

/// <summary>A boulder sleeps until somebody rolls it, and is dizzy afterwards.</summary>
internal sealed class BoulderFace : Component
{
    private const float k_rolling = 20, k_still = 4;        // degrees a second

    internal SceneObject m_asleep = null!, m_awake = null!, m_dizzy = null!;

    private Body m_rigidBody = null!;
    private bool m_hasRolled;

    protected override void OnCreated() => m_rigidBody = Owner.Require<Body>();

    protected override void OnEnabled()
    {
        m_hasRolled = false;
        Show(m_asleep);
    }

    protected override void OnFrame()
    {
        float speed = MathF.Abs(m_rigidBody.AngularVelocity);
        if (speed > k_rolling) Show(m_awake);
        else if (m_hasRolled && speed < k_still) Show(m_dizzy);
        m_hasRolled |= speed > k_rolling;
    }

    private void Show(SceneObject face)
    {
        foreach (var one in (ReadOnlySpan<SceneObject>)[m_asleep, m_awake, m_dizzy]) one.SetActive(one == face);
    }
}
