using Engine;

namespace BobbleRally;

/// <summary>A bank that bursts at a touch, whose coins then rain down around it. A player who doesn't wait is gone before they have landed.</summary>
internal sealed class PiggyBank : Component
{
    private const float k_gentle = 1.5f;        // slower touches, as by a prop that leans against it, don't break it

    internal SceneObject m_look = null!;
    internal AudioSource m_audio = null!;
    internal ParticleSystem m_shards = null!;

    private LevelSection.Coin[] m_coins = [];
    private bool m_isBroken;

    /// <summary>The coins in the bank. They can't be collected until it breaks.</summary>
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
