namespace BobbleRally;

/// <summary>Where the service answers about other games, behind its address.</summary>
public static class PromotionPath
{
    /// <summary>All of them begin with this.</summary>
    public const string k_all = "promotion/v1/";

    public const string k_appIds = k_all + "appIds";
    public const string k_getPromotions = k_all + "getPromotions";
    public const string k_promoImpression = k_all + "promoImpression";
    public const string k_promoClicked = k_all + "promoClicked";
    public const string k_promoClickAndImpression = k_all + "promoClickAndImpression";
}
