using Engine;

namespace BobbleRally;

/// <summary>A blast that pushes for a moment.</summary>
public sealed class ExplosionController : Component
{
    private RadialForce? m_pointEffector;
    private Collider? m_collider;
    private float m_timer = -1;

    public void TriggerExplosionForce(LayerMask layerMask, float duration)
    {
        if (m_pointEffector == null)
        {
            World.Log(LogKind.Warning, $"{Owner.Name} has no point effector.");
            return;
        }
        m_pointEffector.Layers = layerMask;
        m_timer = duration;
    }

    protected override void OnCreated()
    {
        m_pointEffector = Owner.Get<RadialForce>();
        m_collider = Owner.Get<Collider>();
        Switch(false);
    }

    protected override void OnPhysicsStep(float seconds)
    {
        if (m_timer <= 0 || m_pointEffector == null || m_collider == null) return;
        m_timer -= seconds;
        Switch(m_timer > 0);
    }

    private void Switch(bool isOn)
    {
        if (m_pointEffector != null) m_pointEffector.IsEnabled = isOn;
        if (m_collider != null) m_collider.IsEnabled = isOn;
    }
}
