namespace BobbleRally;

/// <summary>A promotion, ready for a screen: what to show, and methods to report that the player has seen or clicked it.</summary>
public sealed class CrossPromoCampaign(GetPromotionResponse response, Promotion promotion, PromotionRequest request)
{
    private readonly CrossPromoStatTracker m_statTracker = new(response, promotion);

    public Promotion RawPromotion => promotion;
    public bool HasUserSeenBefore => response.HasSeenBefore;
    public int NumberOfUserImpressions => response.Impressions;
    public bool ImpressionSent { get; private set; }

    /// <param name="complete">Gets whether the service has recorded it.</param>
    public void Impression(Action<bool>? complete = null)
    {
        ImpressionSent = true;
        CrossPromo.Get.PromotionViewed(promotion.Id, success =>
        {
            CrossPromo.Get.MarkPromotionRequestConsumed(request);
            complete?.Invoke(success);
        });
        m_statTracker.TrackImpression();
    }

    /// <inheritdoc cref="Impression"/>
    public void Clicked(Action<bool>? complete = null)
    {
        CrossPromo.Get.PromotionClicked(promotion.Id, success => complete?.Invoke(success));
        m_statTracker.TrackClick();
    }

    /// <inheritdoc cref="Impression"/>
    [ForPhones] public void ImpressionAndClick(Action<bool>? complete = null)
    {
        ImpressionSent = true;
        CrossPromo.Get.PromotionViewedAndClicked(promotion.Id, success => complete?.Invoke(success));
        m_statTracker.TrackClick();
    }

    public void OpenTargetUrl() => StoreLinks.Open(promotion.GetStoreUrl());
}
