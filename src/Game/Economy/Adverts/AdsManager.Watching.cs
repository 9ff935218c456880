namespace BobbleRally;

// A screen that offers something for watching a film is told what became of it. One film runs at a time, so only one screen waits.
public sealed partial class AdsManager
{
    // Most networks pay before the film has gone, or a moment after it.
    private const float k_patience = 0.5f;

    private Film? m_film;
    private float m_patience;

    /// <summary>Films that haven't paid, the last one at the end. Each of them still may.</summary>
    private readonly List<Film> m_unpaid = [];

    private sealed record Film(string Reward, Action<int> OnWatched);

    /// <summary>False when there is nothing to see.</summary>
    /// <param name="onWatched">
    /// Called with how much of the place's reward has been earned: 0 when the film was closed early or broke off. The player goes on then. Should
    /// the network pay after all, it is called again, wherever the player is by now.
    /// </param>
    public bool WatchForReward(ZoneType zone, Action<int> onWatched)
    {
        GiveUpWaiting();
        if (IndexOf(zone) is not { } index) return false;
        m_film = new Film(BraskAds.Get.AdZones[index].RewardCurrencyType, onWatched);
        m_patience = k_patience;
        if (ShowAdIfRequired(zone)) return true;
        m_film = null;
        return false;
    }

    protected override void OnFrame()
    {
        if (m_film == null || IsAdShowing) return;
        m_patience -= Time.RealDelta;
        if (m_patience <= 0) GiveUpWaiting();
    }

    private void GiveUpWaiting()
    {
        if (m_film is not { } film) return;
        m_film = null;
        m_unpaid.Add(film);
        film.OnWatched(0);
    }

    private void OnIncentivePerformed(string reward, int amount)
    {
        Unmute();
        if (reward == Currency.k_premium) Game.Currency.AddToBalance(new Currency.Amount(Currency.k_premium, amount), logAnalytics: false, isPurchase: false);
        var film = m_film?.Reward == reward ? m_film : m_unpaid.FindLast(film => film.Reward == reward);
        if (film == null) return;
        if (film == m_film) m_film = null;
        else m_unpaid.Remove(film);
        film.OnWatched(amount);
    }
}
