/*
 * Checks that a banner loads and can be shown. PlatformTest runs Before, Test and After in that
 * order. The handler attached in Before sets the flag that the countdown in Test polls once a
 * second, and After detaches it before the ad service is destroyed.
 */
using System.Collections;
using Engine;

namespace BobbleRally.Testing;

/// <summary>Loads and shows a banner.</summary>
[PlatformTest]
internal sealed class ShowAdtest : PlatformTest
{
    private bool m_errorOccured;

    protected override IEnumerator Before()
    {
        BraskAds.Create().ErrorOccured += OnErrorOccured;
        yield return null;
    }

    protected override IEnumerator Test()
    {
        var ads = BraskAds.Get;
        ads.CacheBanner();
        // The wait for the banner has no limit of its own; the 60 seconds that PlatformTest gives
        // each stage end it.
        World.Log(LogKind.Plain, "Waiting for banner to load");
        while (!ads.IsBannerAvailable()) yield return null;
        AssertTrue(ads.ShowBanner(), "Ad show failed.");
        for (int left = 10; left > 0 && !m_errorOccured; left--)
        {
            World.Log(LogKind.Plain, $"Waiting for Ad to complete. Time remaining: {left}");
            yield return WaitForSeconds(1);
        }
        if (m_errorOccured) ads.HideBanner();
        else World.Log(LogKind.Plain, "Ad complete.");
    }

    protected override IEnumerator After()
    {
        BraskAds.Get.ErrorOccured -= OnErrorOccured;
        BraskAds.Destroy();
        yield break;
    }

    private void OnErrorOccured(BraskAds.ShowAdResult result, BraskAds.ErrorDescription description) => m_errorOccured = true;
}
