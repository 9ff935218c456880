namespace BobbleRally;

public sealed partial class AnalyticsCollector
{
    public void XPromoPopupOpened(string id, string title, PromotionIntent intent, CrossPromo.PromotionAsset assetType, bool rewarded) =>
        LogPromotion("promoButtonPushed", id, title, intent, assetType, rewarded);

    public void XPromoClickthrough(string id, string title, PromotionIntent intent, CrossPromo.PromotionAsset assetType, bool rewarded) =>
        LogPromotion("promoButtonClickthrough", id, title, intent, assetType, rewarded);

    private void LogPromotion(string name, string id, string title, PromotionIntent intent, CrossPromo.PromotionAsset assetType, bool rewarded) =>
        Log(name, ("Rewarded", rewarded ? "TRUE" : "FALSE"), ("Title", title), ("Intent", intent), ("AssetType", assetType), ("Id", id));
}
