using Engine;

namespace BobbleRally;

// Not for children, and not before the first steps are done.
public sealed partial class UIHomeScreen
{
    internal Button m_xpromoButton = null!;
    internal BraskMediaPlayer m_xpromoPlayer = null!;
    internal Component m_xpromoButtonNewRegion = null!;

    private IDisposable? m_xpromoSubscription;
    private PromotionRequest? m_bootPromotion, m_buttonPromotion;

    private bool MayHearOfOthers => !m_isInTutorial && !Game.Player.IsChild;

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

    // By itself, as soon as it is here and nothing else wants to be seen.
    private void ShowBootPromotion()
    {
        if (m_bootPromotion is { State: PromotionRequestState.HasConsumableResponse } request
            && HasTransitionedIn && !m_isLoading && Game.ScreenManager.IsOnTop(this) && MayHearOfOthers) OpenPromotion(request);
    }

    private static void OpenPromotion(PromotionRequest request)
    {
        if (request.ResponseObject is { Promotion: { } promotion } response)
            Game.ScreenManager.OpenPopup(UIXPromoPopup.k_name, new UIXPromoPopup.XPromoPopupData(promotion, response));
        CrossPromo.Get.MarkPromotionRequestConsumed(request);
    }

    private void UpdateXPromoButton(PromotionRequestState state)
    {
        bool isThere = MayHearOfOthers && state is PromotionRequestState.HasConsumableResponse or PromotionRequestState.Consumed;
        if (isThere && m_buttonPromotion!.ResponseObject is { Promotion: { } promotion } response)
        {
            m_xpromoButtonNewRegion.Owner.SetActive(state != PromotionRequestState.Consumed && !response.HasSeenBefore);
            m_xpromoButton.Appear();
            m_xpromoPlayer.Play(promotion);
        }
        else m_xpromoButton.Vanish();
    }
}
