using Engine;

namespace BobbleRally;

// Which mascot stands on the section, and the flash that warns of its end.
public sealed partial class AntennaSection
{
    private const string k_mascotName = "Mascot";

    private SceneObject? m_mascot, m_mascotSupercharged;
    private ParticleSystem? m_flashParticles, m_flashParticlesSupercharged;
    private List<ParticleSystem> m_mascotParticles = [];
    private bool m_supercharged;

    public bool Supercharged
    {
        get => m_supercharged;
        set
        {
            m_supercharged = value;
            SetSuperchargedState(value);
        }
    }

    public void SetSuperchargedState(bool supercharged)
    {
        m_mascot ??= FindMascot();
        if (m_mascot == null) return;
        if (supercharged && m_mascotSupercharged == null) LoadSupercharged();
        m_mascotSupercharged?.SetActive(supercharged);
        m_mascot.SetActive(!supercharged);
    }

    public void PlayFlashParticles(bool play)
    {
        if (play) (m_supercharged ? m_flashParticlesSupercharged : m_flashParticles)?.Play();
        else
        {
            m_flashParticles?.Stop();
            m_flashParticlesSupercharged?.Stop();
        }
    }

    public void LoadSupercharged()
    {
        if (m_mascot == null || World.Templates.Find("MascotSupercharged") is not { } template) return;
        m_mascotSupercharged = World.Create(template, Owner, m_mascot.LocalPose);
        m_mascotParticles = m_mascotSupercharged.FindAllBelow<ParticleSystem>();
        m_flashParticlesSupercharged = AddFlash("MascotFlashSupercharged", m_mascotSupercharged);
    }

    private void LoadFlash()
    {
        m_mascot ??= FindMascot();
        if (m_mascot != null) m_flashParticles = AddFlash("MascotFlash", m_mascot);
    }

    private void ClearSuperchargedParticles()
    {
        m_mascotSupercharged?.Get<Trail>()?.Clear();
        foreach (var particles in m_mascotParticles) particles.Clear();
    }

    private ParticleSystem? AddFlash(string name, SceneObject mascot)
    {
        var flash = World.Templates.Find(name) is { } template ? World.Create(template, mascot).Get<ParticleSystem>() : null;
        flash?.Stop();
        return flash;
    }

    private SceneObject? FindMascot()
    {
        SceneObject? found = null;
        foreach (var child in Owner.Children)
            if (child.Name == k_mascotName) found = child;
        return found;
    }
}
