namespace BobbleRally;

// A screen that offers something for watching a film is told what became of it. One film runs at a time, so only one screen waits.
public sealed partial class AdsManager
{
    // Most networks pay before the film has gone, or a moment after it.
    private const float k_patience = 0.5f;

    private Action<int>? m_onWatched, m_onLate;
    private string m_awaitedReward = "";
    private float m_patience;

    /// <summary>False when there is nothing to see.</summary>
    /// <param name="onWatched">
    /// Called with how much of the place's reward has been earned: 0 when the film was closed early or broke off. The player goes on then. Should
    /// the network pay after all, it is called again, wherever the player is by now.
    /// </param>
    public bool WatchForReward(ZoneType zone, Action<int> onWatched)
    {
        EndWatching(earned: 0);
        m_onLate = null;
        if (IndexOf(zone) is not { } index) return false;
        m_onWatched = onWatched;
        m_awaitedReward = BraskAds.Get.AdZones[index].RewardCurrencyType;
        m_patience = k_patience;
        if (ShowAdIfRequired(zone)) return true;
        m_onWatched = null;
        return false;
    }

    protected override void OnFrame()
    {
        if (m_onWatched == null || IsAdShowing) return;
        m_patience -= Time.RealDelta;
        if (m_patience > 0) return;
        m_onLate = m_onWatched;
        EndWatching(earned: 0);
    }

    private void OnIncentivePerformed(string reward, int amount)
    {
        Unmute();
        if (reward == Currency.k_premium) Game.Currency.AddToBalance(new Currency.Amount(Currency.k_premium, amount), logAnalytics: false, isPurchase: false);
        if (reward != m_awaitedReward) return;
        m_onWatched ??= m_onLate;
        m_onLate = null;
        EndWatching(amount);
    }

    private void EndWatching(int earned)
    {
        var onWatched = m_onWatched;
        m_onWatched = null;
        onWatched?.Invoke(earned);
    }
}
