using System.Collections;
using Engine;

namespace BobbleRally;

/// <summary>A service that counts which advertisements players come from. Not every machine has one (see <see cref="Providers"/>).</summary>
public interface ICrossPromoAttribution
{
    void RecordImpression(string appId, string campaign);

    /// <param name="linkGenerated">Gets an address that has to be requested once.</param>
    void RecordClick(string appId, string campaign, Action<string> linkGenerated);
}

/// <summary>Reports promotions that were seen or clicked, except for children and for players who haven't agreed.</summary>
public sealed class CrossPromoStatTracker(GetPromotionResponse response, Promotion promotion)
{
    private const string k_applePrefix = "id";

    private ICrossPromoAttribution? Attribution =>
        response.UseAppsFlyerAttributionTracking && GetAppIDForAttribution() != ""
        && !BraskBackend.Get.IsForChildren && BraskAds.Get.GetGDPRConsent() == BraskAds.GDPRConsent.Given
            ? World.Current.Own<Providers>().Find<ICrossPromoAttribution>()
            : null;

    public string GetAppIDForAttribution() => OperatingSystem.IsIOS() ? WithoutPrefix(promotion.AppsFlyerIosAppId) : promotion.AppId;

    public void TrackImpression() => Attribution?.RecordImpression(GetAppIDForAttribution(), promotion.Name);

    public void TrackClick() => Attribution?.RecordClick(GetAppIDForAttribution(), promotion.Name, link => CrossPromo.Get.Run(SendAppFlyerAttribution(link)));

    /// <summary>Apple's store writes "id123" for the id 123.</summary>
    internal static string WithoutPrefix(string appleId) =>
        appleId.StartsWith(k_applePrefix, StringComparison.Ordinal) ? appleId[k_applePrefix.Length..] : appleId;

    private static IEnumerator SendAppFlyerAttribution(string link)
    {
        using var transfer = WebClient.Get(link);
        yield return transfer;
        if (transfer.Error != null) BraskCore.LogError($"AppsFlyer attribution failed with the following error: {transfer.Error}");
    }
}
