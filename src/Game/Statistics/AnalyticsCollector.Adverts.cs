namespace BobbleRally;

public sealed partial class AnalyticsCollector
{
    public void VideoWatched(string reward, int quantity) =>
        Log("VideoWatched", reward == "" ? Basic : Basic.With("Reward", reward).With("Quantity", quantity));

    public void TimedOfferEnded(bool watchedAd) => Log("EasyMoneyAd", new Payload().With("WatchedAd", watchedAd ? "yes" : "no"));

    /// <summary>Only counts the advertisement. There is no event for it.</summary>
    public void InterstitialShown() => Usage.CountInterstitial();
}
