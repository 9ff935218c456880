using Engine;

namespace BobbleRally;

/// <summary>
/// It bursts at a touch, and the coins that hang by it rain down around it. Whoever is in a hurry is gone before they have landed: they are
/// for who waits.
/// </summary>
internal sealed class PiggyBank : Component
{
    private const float k_gentle = 1.5f;        // what lies against it doesn't break it

    internal SceneObject m_look = null!;
    internal AudioSource m_audio = null!;
    internal ParticleSystem m_shards = null!;

    private LevelSection.Coin[] m_coins = [];
    private bool m_isBroken;

    /// <summary>Until it breaks, nobody can have them.</summary>
    public void Fill(LevelSection.Coin[] coins)
    {
        m_coins = coins;
        Mend();
    }

    public void Mend()
    {
        m_isBroken = false;
        m_look.SetActive(true);
        foreach (var coin in m_coins)
        {
            coin.m_isHidden = true;
            coin.m_thrownFrom = null;
        }
    }

    protected override void OnTrigger(in Overlap overlap)
    {
        var other = overlap.Other;
        if (m_isBroken || other.IsTrigger || other.Body.Motion != BodyMotion.Dynamic || other.Body.Velocity.Length() < k_gentle) return;
        m_isBroken = true;
        m_look.SetActive(false);
        m_audio.Play();
        m_shards.Play();
        foreach (var coin in m_coins)
        {
            coin.m_isHidden = false;
            coin.m_thrownFrom = Owner.Position;
        }
        Owner.FindAbove<PropObject>()?.ShowBehind();
    }
}
