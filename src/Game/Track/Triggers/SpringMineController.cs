/*
 * Runs a cycle of waiting, primed and deployed. A touch primes the mine, OnFrame counts down and
 * enables the spring joint, and after a second countdown ResetSpringMine disables it again, ready
 * for the next touch.
 */
using Engine;

namespace BobbleRally;

/// <summary>Springs up a moment after a vehicle has touched it, and is pressed down again after a while.</summary>
public sealed class SpringMineController : Component
{
    internal float m_deployDelay = 2, m_resetDelay = 5;
    internal ParticleSystem[] m_flashingLights = [];

    private SpringJoint? m_springJoint;
    /// <summary>
    /// Seconds left until it springs and until it is reset. They count only while m_primed or
    /// m_deployed is set, which are never both true.
    /// </summary>
    private float m_time = -1, m_resetTime = -1;
    private bool m_primed, m_deployed;

    public void ResetSpringMine()
    {
        if (m_springJoint == null) return;
        m_springJoint.IsEnabled = false;
        m_time = -1;
        m_resetTime = -1;
        m_primed = false;
        m_deployed = false;
        Flash(false);
    }

    /// <summary>
    /// Without a joint there is nothing to spring, so the component turns itself off.
    /// </summary>
    protected override void OnCreated()
    {
        m_springJoint = Owner.FindAllBelow<SpringJoint>(withInactive: true).FirstOrDefault();
        if (m_springJoint != null) return;
        World.Log(LogKind.Warning, "No SpringJoint2D found on spring mine");
        IsEnabled = false;
    }

    protected override void OnEnabled() => ResetSpringMine();

    protected override void OnTrigger(in Overlap overlap)
    {
        // Further touches during a cycle are ignored, so they don't prolong the delay.
        if (m_primed || m_deployed || overlap.Other.Owner.Tag != Tags.k_truckCollider) return;
        m_primed = true;
        m_time = MathF.Max(m_deployDelay, 0);
    }

    protected override void OnFrame()
    {
        if (m_primed) WaitToSpring();
        else if (m_deployed) WaitToReset();
        if (BraskCore.IsDevelopmentBuild && World.Input.IsHeld(Key.R)) ResetSpringMine();
    }

    private void WaitToSpring()
    {
        // The lights are on for as long as the delay lasts. With a delay of 0, the mine springs in
        // the next OnFrame without them.
        if (m_time > 0)
        {
            Flash(true);
            m_time -= Time.Delta;
            return;
        }
        Flash(false);
        m_springJoint!.IsEnabled = true;
        m_primed = false;
        m_deployed = true;
        m_resetTime = m_resetDelay;
    }

    private void WaitToReset()
    {
        if (m_resetTime > 0) m_resetTime -= Time.Delta;
        else ResetSpringMine();
    }

    private void Flash(bool isOn)
    {
        foreach (var light in m_flashingLights) light.IsEmitting = isOn;
    }
}
