namespace BobbleRally;

/// <summary>A promotion as a view needs it: what to show, and whom to tell that it was seen.</summary>
public sealed class CrossPromoCampaign(GetPromotionResponse response, Promotion promotion, PromotionRequest request)
{
    private readonly CrossPromoStatTracker m_statTracker = new(response, promotion);

    public Promotion RawPromotion => promotion;
    public bool HasUserSeenBefore => response.HasSeenBefore;
    public int NumberOfUserImpressions => response.Impressions;
    public bool ImpressionSent { get; private set; }

    /// <param name="complete">Hears whether the service has taken note.</param>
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
    public void ImpressionAndClick(Action<bool>? complete = null)
    {
        ImpressionSent = true;
        CrossPromo.Get.PromotionViewedAndClicked(promotion.Id, success => complete?.Invoke(success));
        m_statTracker.TrackClick();
    }

    public void OpenTargetUrl() => StoreLinks.Open(promotion.GetStoreUrl());
}
