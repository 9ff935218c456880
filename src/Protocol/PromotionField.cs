namespace BobbleRally;

/// <summary>Other games that players hear of. The game asks for them over HTTP.</summary>
public static class PromotionField
{
    public const string k_userId = "userId";

    /// <summary>The game that asks.</summary>
    public const string k_sourceTitle = "sourceTitle";

    /// <summary>It counts as seen at once.</summary>
    public const string k_incrementImpressions = "incrementImpressions";

    /// <summary>A picture or a film; in the reply, what is promoted.</summary>
    public const string k_promotionType = "promotionType";
    public const string k_platform = "platform";
    public const string k_allowFallbackPromotion = "allowFallbackPromotion";

    /// <summary>Which one was seen or clicked.</summary>
    public const string k_promoId = "promoId";
}
