using Engine;

namespace BobbleRally;

// Promotions of other games. They aren't shown to children, nor before the player has finished the first lessons.
public sealed partial class UIHomeScreen
{
    internal Button m_xpromoButton = null!;
    internal BraskMediaPlayer m_xpromoPlayer = null!;
    internal Component m_xpromoButtonNewRegion = null!;

    private IDisposable? m_xpromoSubscription;
    private PromotionRequest? m_bootPromotion, m_buttonPromotion;

    private bool MayHearOfOthers => !m_isInTutorial && !Game.Player.IsChild;

    /// <summary>Games that aren't available in any store aren't shown.</summary>
    private static bool IsOffered(PromotionRequest request) => request.ResponseObject?.Promotion is { } promotion && promotion.GetStoreUrl() != "";

    public void OnPromotionClicked()
    {
        if (m_buttonPromotion?.ResponseObject?.Promotion is not { } promotion) return;
        EventRouter.Global.RouteEvent(GameEventCode.Promotion_Opened, promotion);
        OpenPromotion(m_buttonPromotion);
    }

    private void LookForPromotions()
    {
        m_bootPromotion = CrossPromo.Get.FindDispatchedPromotionRequest(PromotionContext.Boot, "");
        m_buttonPromotion = CrossPromo.Get.FindDispatchedPromotionRequest(PromotionContext.Button, "");
        m_xpromoSubscription?.Dispose();
        m_xpromoButton.Owner.SetActive(false);
        m_xpromoSubscription = m_buttonPromotion?.ObserveState(UpdateXPromoButton);
    }

    // Shows the promotion by itself, as soon as it has loaded and nothing else is open.
    private void ShowBootPromotion()
    {
        if (m_bootPromotion is { State: PromotionRequestState.HasConsumableResponse } request
            && HasTransitionedIn && !m_isLoading && Game.ScreenManager.IsOnTop(this) && MayHearOfOthers && IsOffered(request)) OpenPromotion(request);
    }

    private void OpenPromotion(PromotionRequest request)
    {
        if (request.ResponseObject is not { Promotion: { } promotion } response) return;
        Game.ScreenManager.OpenPopup(UIXPromoPopup.k_name, new UIXPromoPopup.XPromoPopupData(promotion, response));
        // Both requests may have brought the same game, which should be shown only once.
        foreach (var told in (ReadOnlySpan<PromotionRequest?>)[m_bootPromotion, m_buttonPromotion])
            if (told?.ResponseObject?.Promotion?.Id == promotion.Id) CrossPromo.Get.MarkPromotionRequestConsumed(told);
    }

    private void UpdateXPromoButton(PromotionRequestState state)
    {
        bool isThere = MayHearOfOthers && state is PromotionRequestState.HasConsumableResponse or PromotionRequestState.Consumed;
        if (isThere && IsOffered(m_buttonPromotion!) && m_buttonPromotion!.ResponseObject is { Promotion: { } promotion } response)
        {
            m_xpromoButtonNewRegion.Owner.SetActive(state != PromotionRequestState.Consumed && !response.HasSeenBefore);
            m_xpromoButton.Appear();
            m_xpromoPlayer.Play(promotion);
        }
        else m_xpromoButton.Vanish();
    }
}
