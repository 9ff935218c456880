using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>How far the camera stays beside the way of its vehicle, where that leads through a <see cref="Course.Spectacle"/>.</summary>
internal sealed class Detour
{
    private const float k_jump = 1.5f;          // in one frame: only a vehicle that falls off moves the calm point so far
    private const float k_glide = 0.8f;         // seconds in which the camera makes up for that, and for the end of the spectacle

    private Vector2 m_aside, m_asideSpeed;
    private Vector2 m_rest, m_restSpeed;        // of what it makes up for
    private bool m_isThere;

    /// <param name="place">The followed point.</param>
    public Vector2 Advance(Course.Spectacle? spectacle, Vector2 place, float seconds)
    {
        var aside = spectacle is { Calm: var calm } ? calm - place : Vector2.Zero;
        bool isThere = spectacle != null, hasJumped = isThere != m_isThere || Vector2.Distance(aside, m_aside) > k_jump;
        if (hasJumped)
        {
            m_rest += m_aside - aside;
            m_restSpeed += m_asideSpeed;
        }
        m_asideSpeed = hasJumped || seconds <= 0 ? Vector2.Zero : (aside - m_aside) / seconds;
        m_aside = aside;
        m_isThere = isThere;
        m_rest = Damping.Step(m_rest, Vector2.Zero, ref m_restSpeed, k_glide, seconds);
        return aside + m_rest;
    }

    public void Rest()
    {
        m_aside = m_asideSpeed = m_rest = m_restSpeed = Vector2.Zero;
        m_isThere = false;
    }
}
