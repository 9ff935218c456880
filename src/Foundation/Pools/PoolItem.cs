using Engine;

namespace BobbleRally;

/// <summary>Something short-lived that is used again. It wakes when it is taken out of its pool, and sleeps in it.</summary>
public class PoolItem : Component
{
    /// <summary>The number is the place of the pool below the <see cref="PoolManager"/>.</summary>
    public enum PoolType { None = -1, CoinFX, FuelFX, StuntFX }

    private double m_returnTime;
    private bool m_autoReturn;

    public PoolType Type { get; set; } = PoolType.None;

    public void Return() => Game.PoolManager.ReturnItem(this);

    /// <summary>In seconds of the game: a pause holds it.</summary>
    [ForPhones] public void ReturnAfter(float duration)
    {
        m_returnTime = Time.Now + duration;
        m_autoReturn = true;
    }

    /// <summary>It isn't due any more.</summary>
    public void Reset() => m_autoReturn = false;

    protected override void OnFrame()
    {
        if (m_autoReturn && Time.Now > m_returnTime) Return();
    }
}
