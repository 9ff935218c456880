namespace BobbleRally;

public sealed partial class AnalyticsCollector
{
    public void VideoWatched(string reward, int quantity)
    {
        if (reward == "") Log("VideoWatched");
        else Log("VideoWatched", ("Reward", reward), ("Quantity", quantity));
    }

    public void TimedOfferEnded(bool watchedAd) => Log("EasyMoneyAd", ("WatchedAd", watchedAd ? "yes" : "no"));

    /// <summary>Counts it. There is no event for it.</summary>
    public void InterstitialShown() => Usage.CountInterstitial();
}
