/*
 * Lets a developer show and cache adverts by hand, choose the consent, and read what the advert
 * service reports. OnCreated builds the controls, subscribes to the events of BraskAds and then
 * fills the controls with the service's present state. The buttons only send requests; their
 * outcome comes back through the event handlers, which write to the test page or to the two
 * availability labels. OnDestroyed takes the handlers off again.
 */
using static BobbleRally.BraskAds;
using static BobbleRally.Testing.TestPage;

namespace BobbleRally.Testing;

internal sealed class Ads : TestAppScreen
{
    private BraskAds m_braskAds = null!;
    private Options m_interstitialAdZone = null!, m_rewardedVideoAdZone = null!, m_gdprOptions = null!;
    private Engine.Label m_interstitalAvailableText = null!, m_rewardedVideoAvailableText = null!;

    protected override void OnCreated()
    {
        // The rows have to exist before the rest of the method runs, since these assignments
        // create the labels and option lists that it fills.
        Show(
            TestParts.Row(TestParts.Text("Interstitial", "Interstitial available:"), m_interstitalAvailableText = TestParts.Text("Interstitial available")),
            TestParts.Row(
                m_interstitialAdZone = TestParts.Choice("Interstitial zone"), TestParts.Press("ShowInterstitialForPlacement", ShowInterstitialForPlacement)),
            TestParts.Row(TestParts.Press("ShowInterstitial", ShowInterstitial), TestParts.Press("CacheInterstitial", CacheInterstitial)),
            TestParts.Row(TestParts.Text("Video", "Rewarded video available:"), m_rewardedVideoAvailableText = TestParts.Text("Rewarded video available")),
            TestParts.Row(
                m_rewardedVideoAdZone = TestParts.Choice("Rewarded video zone"),
                TestParts.Press("ShowRewardedVideoForPlacement", ShowRewardedVideoForPlacement)),
            TestParts.Row(TestParts.Press("ShowRewardedVideo", ShowRewardedVideo)),
            TestParts.Row(TestParts.Text("Consent", "Consent:"), m_gdprOptions = TestParts.Choice("Consent options")));
        m_braskAds = BraskAds.Create();
        m_braskAds.AdClosed += OnAdClosed;
        m_braskAds.ErrorOccured += OnErrorOccured;
        m_braskAds.AdAvailabilityChanged += OnAdAvailabilityChanged;
        m_braskAds.IncentivePerformed += OnIncentivePerformed;
        m_braskAds.InterstitialClosed += OnInterstitialClosed;
        // The event tells only of changes, so the handler is called once by hand for each type to
        // give the labels their first text.
        OnAdAvailabilityChanged(AdType.k_interstitial, m_braskAds.IsInterstitialAvailable());
        OnAdAvailabilityChanged(AdType.k_rewardedVideo, m_braskAds.IsRewardedVideoAvailable());
        // Zones are split in two: whatever isn't an interstitial lands in the list for rewarded
        // videos.
        foreach (var zone in m_braskAds.AdZones)
            (zone.Type == AdType.k_interstitial ? m_interstitialAdZone : m_rewardedVideoAdZone).Add(zone.PlacementName);
        foreach (var consent in Enum.GetNames<GDPRConsent>()) m_gdprOptions.Add(consent);
        // The present consent is selected before Changed gets its handler, so that showing it
        // doesn't also set it. The index is cast to and from GDPRConsent, which works as long as
        // the enum's values run 0, 1, 2 and so on, in step with the names added above.
        m_gdprOptions.Index = (int)m_braskAds.GetGDPRConsent();
        m_gdprOptions.Changed += index => m_braskAds.SetGDPRConsent((GDPRConsent)index);
    }

    protected override void OnDestroyed()
    {
        // The handler for availability belongs to this screen and writes to its labels. Left
        // subscribed, it would keep the destroyed screen in memory and go on writing to it.
        m_braskAds.AdClosed -= OnAdClosed;
        m_braskAds.ErrorOccured -= OnErrorOccured;
        m_braskAds.AdAvailabilityChanged -= OnAdAvailabilityChanged;
        m_braskAds.IncentivePerformed -= OnIncentivePerformed;
        m_braskAds.InterstitialClosed -= OnInterstitialClosed;
    }

    /// <summary>
    /// The text of the chosen option is the placement name that OnCreated added, so it goes to the
    /// service as it is.
    /// </summary>
    private void ShowRewardedVideoForPlacement() => m_braskAds.ShowRewardedVideo(m_rewardedVideoAdZone.Text);

    private void ShowRewardedVideo() => m_braskAds.ShowRewardedVideo();

    private void ShowInterstitialForPlacement() => m_braskAds.ShowInterstitial(m_interstitialAdZone.Text);

    private void ShowInterstitial() => m_braskAds.ShowInterstitial();

    private void CacheInterstitial() => m_braskAds.CacheInterstitial();

    private static void OnAdClosed() => Say("Ads: Ad closed.");

    private static void OnErrorOccured(ShowAdResult result, ErrorDescription description) =>
        Say($"Error Occured: {description.ErrorName}. {description.Description}");

    private static void OnIncentivePerformed(string reward, int amount) => Say($"Ads: Incentive performed. Rewarded: {amount} {reward}");

    private static void OnInterstitialClosed() => Say("Ads: Interstitial ad closed.");

    /// <summary>
    /// Called by OnCreated as well as by the event. A type other than these two changes neither
    /// label.
    /// </summary>
    private void OnAdAvailabilityChanged(AdType type, bool isAvailable)
    {
        if (type == AdType.k_interstitial) m_interstitalAvailableText.Text = $"{isAvailable}";
        if (type == AdType.k_rewardedVideo) m_rewardedVideoAvailableText.Text = $"{isAvailable}";
    }
}
