/*
 * Reports when a promotion for another game is opened and when it is clicked, with the same fields
 * under two event names, so that the two can be compared.
 */
namespace BobbleRally;

public sealed partial class AnalyticsCollector
{
    public void XPromoPopupOpened(string id, string title, PromotionIntent intent, CrossPromo.PromotionAsset assetType, bool rewarded) =>
        Log("promoButtonPushed", Describe(id, title, intent, assetType, rewarded));

    public void XPromoClickthrough(string id, string title, PromotionIntent intent, CrossPromo.PromotionAsset assetType, bool rewarded) =>
        Log("promoButtonClickthrough", Describe(id, title, intent, assetType, rewarded));

    /// <summary>
    /// Starts from an empty payload and adds the basic fields last. Rewarded is sent as text in
    /// capitals, not as a bool.
    /// </summary>
    private static Payload Describe(string id, string title, PromotionIntent intent, CrossPromo.PromotionAsset assetType, bool rewarded) => new Payload()
        .With("Rewarded", rewarded ? "TRUE" : "FALSE")
        .With("Title", title)
        .With("Intent", intent)
        .With("AssetType", assetType)
        .With("Id", id)
        .AddBasicPayload();
}
