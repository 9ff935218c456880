using System.Numerics;

namespace BobbleRally;

/// <summary>The whole antenna: a fuse that burns in one section burns in all, and one broken section breaks them all.</summary>
internal sealed class Antenna(List<AntennaSection> sections)
{
    private const int k_never = -1;

    /// <summary>Physics steps until the antenna is broken by force.</summary>
    private int m_forceMascotBreak = k_never;
    private bool m_bombAudioStarted;

    /// <summary>Where the antenna stands on the vehicle. This place and the next are none without an antenna.</summary>
    public Vector3? PlaceOfFoot => sections.Count > 0 ? sections[^1].Owner.Position : null;

    public Vector3? PlaceOfMascot => sections.Count > 0 ? sections[^1].PlaceOfMascot : null;

    public void SetSupercharged(bool isSupercharged)
    {
        foreach (var section in sections) section.Supercharged = isSupercharged;
    }

    /// <param name="hold">What each section bears besides its own break force.</param>
    public void Strengthen(float hold)
    {
        foreach (var section in sections) section.m_hold = hold;
    }

    public void SetInvincible(bool isInvincible)
    {
        foreach (var section in sections) section.m_invincible = isInvincible;
    }

    /// <summary>Lights the fuse, if it doesn't burn yet.</summary>
    public void Light()
    {
        foreach (var section in sections) section.Primed = true;
    }

    /// <summary>The antenna breaks after so many physics steps.</summary>
    public void ForceBreak(int steps)
    {
        SetInvincible(false);
        m_forceMascotBreak = steps;
    }

    public void CancelForcedBreak() => m_forceMascotBreak = k_never;

    public void Reset()
    {
        foreach (var section in sections) section.Reset();
        m_bombAudioStarted = false;
    }

    /// <param name="isHeard">The fuse is announced, once in a run.</param>
    /// <param name="isOverRavine">Over a ravine the antenna isn't broken by force.</param>
    /// <returns>True when the mascot is lost.</returns>
    public bool Step(bool isHeard, bool isOverRavine)
    {
        if (sections.Count == 0) return false;
        bool isPrimed = false, isBroken = false;
        foreach (var section in sections) isPrimed |= section.Primed;
        if (isPrimed) SpreadFuse(isHeard);
        foreach (var section in sections) isBroken |= section.m_broken;
        if (isBroken || m_forceMascotBreak == 0 && !isOverRavine)
            foreach (var section in sections) section.ForceBreak();
        m_forceMascotBreak = Math.Max(k_never, m_forceMascotBreak - 1);
        return isBroken;
    }

    private void SpreadFuse(bool isHeard)
    {
        if (!m_bombAudioStarted && isHeard) EventRouter.Global.RouteEvent(AudioEventCode.BombTimer);
        m_bombAudioStarted = true;
        Light();
    }
}
