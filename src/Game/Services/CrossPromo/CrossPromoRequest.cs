using Engine;

namespace BobbleRally;

/// <summary>Keeps a promotion ready for one context. It is requested at once, and again when it has become too old by the time it is needed.</summary>
public sealed class CrossPromoRequest
{
    private static readonly TimeSpan s_validFor = TimeSpan.FromHours(1);

    private readonly PromotionRequest m_promoRequest;
    private readonly Action<bool>? m_promotionRequestComplete;

    /// <param name="requestComplete">Gets whether there is a promotion. Called when the service has answered, and again when the picture has arrived.</param>
    public CrossPromoRequest(PromotionContext context, string tag, Action<bool>? requestComplete = null)
    {
        m_promotionRequestComplete = requestComplete;
        m_promoRequest = CrossPromo.Get.GetOrCreatePromotionRequest(context, tag);
        m_promoRequest.ObserveState(OnStateChanged);
    }

    /// <summary>Null until the service has answered with a promotion.</summary>
    public CrossPromoCampaign? Campaign { get; private set; }

    [ForPhones] public bool HasCampaign => Campaign != null;

    /// <summary>Lets a routine wait for the service's answer. The picture may still be loading by then.</summary>
    public Wait IsRequestComplete() => Wait.Until(() => m_promoRequest.RequestComplete);

    private void OnStateChanged(PromotionRequestState state)
    {
        switch (state)
        {
            case PromotionRequestState.Idle or PromotionRequestState.Invalidated:
                CrossPromo.Get.DispatchPromotionRequest(m_promoRequest, s_validFor);
                break;
            case PromotionRequestState.ReturnedSuccess or PromotionRequestState.HasConsumableResponse or PromotionRequestState.ReturnedFailure:
                if (m_promoRequest.ResponseObject is { Promotion: { } promotion } response)
                    Campaign = new CrossPromoCampaign(response, promotion, m_promoRequest);
                m_promotionRequestComplete?.Invoke(m_promoRequest.ResponseObject != null);
                break;
        }
    }
}
