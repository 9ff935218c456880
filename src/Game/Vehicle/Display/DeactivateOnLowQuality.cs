using Engine;

namespace BobbleRally;

/// <summary>Decoration that weak machines do without.</summary>
public sealed class DeactivateOnLowQuality : Component
{
    /// <summary>The lowest quality at which it stays.</summary>
    internal int m_qualityMinimum = 1;

    /// <summary>It never comes back.</summary>
    internal bool m_destroy = true;

    protected override void OnCreated()
    {
        if (World.Quality >= m_qualityMinimum) return;
        if (m_destroy) Owner.Destroy();
        else Owner.SetActive(false);
    }
}
