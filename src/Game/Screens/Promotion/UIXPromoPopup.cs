using System.Collections;
using Engine;

namespace BobbleRally;

/// <summary>Shows another game. It can be closed as soon as the service counts it as seen: a picture at once, and a film after some seconds.</summary>
public sealed class UIXPromoPopup : PopupBase<UIXPromoPopup.XPromoPopupData>
{
    public const string k_name = "XPromoPopup";

    private const long k_fDefaultImpressionMilliseconds = 5000;
    private const float k_untilAllIsBlurred = 0.7f;

    internal BraskMediaPlayer m_mediaPlayer = null!;
    internal Button m_okButton = null!, m_dismissButton = null!, m_region = null!;
    internal Label m_okButtonLabel = null!;

    private StillPicture? m_stillCapture;
    private bool m_isSeen, m_hasFailed;

    public sealed class XPromoPopupData(Promotion promotion, GetPromotionResponse response) : PopupData("~" + promotion.Name, promotion.Description)
    {
        public Promotion Promotion => promotion;
        public GetPromotionResponse Response => response;
    }

    private Promotion Promotion => Data!.Promotion;

    private CrossPromoStatTracker StatTracker => new(Data!.Response, Promotion);

    private long ImpressionMilliseconds =>
        Promotion.MinimumImpressionSeconds > 0 ? Promotion.MinimumImpressionSeconds * 1000L : k_fDefaultImpressionMilliseconds;

    /// <summary>Closes this popup, and opens the other game's page.</summary>
    public void OnPromoClick() => Answer(() =>
    {
        EventRouter.Global.RouteEvent(GameEventCode.Promotion_Clicked, Promotion);
        if (m_isSeen) CrossPromo.Get.PromotionClicked(Promotion.Id, success => BraskCore.Log($"PromotionClicked done. Success: {success}"));
        else CrossPromo.Get.PromotionViewedAndClicked(Promotion.Id, success => BraskCore.Log($"PromotionViewedAndClicked done. Success: {success}"));
        m_isSeen = true;
        StatTracker.TrackClick();
        // Televisions have no browser, so the address is shown instead.
        if (BraskCore.IsDeviceTV) Game.ShowNews("~" + Promotion.Name, "~" + Promotion.GetStoreUrl());
        else StoreLinks.Open(Promotion.GetStoreUrl());
    });

    public void Dismiss() => ClosePopup();

    public override void OnHasTransitionedIn()
    {
        base.OnHasTransitionedIn();
        if (m_hasFailed) ClosePopup();
        else Run(StillCapture());
    }

    public override void OnWillTransitionOut()
    {
        base.OnWillTransitionOut();
        StopRoutines();
        RemoveStill();
    }

    public override void OnHasTransitionedOut()
    {
        base.OnHasTransitionedOut();
        EventRouter.Global.RouteEvent(AudioEventCode.SetVideoPlayingVolumeMultiplier, 1f);
    }

    protected override void OnPopupDataRecieved(XPromoPopupData popupData)
    {
        LocaliseStringToTextComponent(m_okButtonLabel, Promotion.ButtonText);
        m_okButton.Owner.SetActive(Promotion.DisplayButton);
        m_dismissButton.Owner.SetActive(false);
        if (Promotion.ComputeAssetType() == PromotionAssetType.Video) EventRouter.Global.RouteEvent(AudioEventCode.SetVideoPlayingVolumeMultiplier, 0f);
        m_mediaPlayer.OnPlaybackComplete = CountAsSeen;
        m_mediaPlayer.OnTimeChanged = milliseconds =>
        {
            if (milliseconds >= ImpressionMilliseconds) CountAsSeen();
        };
        m_mediaPlayer.OnError = OnMediaError;
        m_mediaPlayer.Play(Promotion);
        // The focus is on the dismiss button if possible, so that nobody opens a browser by mistake.
        FirstSelectedUIObject = m_isSeen ? m_dismissButton : Promotion.DisplayButton ? m_okButton : m_region;
    }

    protected override void OnDestroyCallback()
    {
        base.OnDestroyCallback();
        RemoveStill();
    }

    // A film needs the machine's full speed, so the world is replaced by a still picture.
    private IEnumerator StillCapture()
    {
        yield return Wait.RealSeconds(k_untilAllIsBlurred);
        if (Game.GameCamera is { } view) m_stillCapture = StillPicture.Take(view.Camera);
    }

    private void RemoveStill()
    {
        if (m_stillCapture.IsAlive()) m_stillCapture.Owner.Destroy();
    }

    private void CountAsSeen()
    {
        if (m_isSeen) return;
        m_isSeen = true;
        CrossPromo.Get.PromotionViewed(Promotion.Id, success => BraskCore.Log($"PromotionViewed done. Success: {success}"));
        StatTracker.TrackImpression();
        m_dismissButton.Appear();
    }

    // A popup can't close while it is still opening.
    private void OnMediaError()
    {
        m_hasFailed = true;
        if (HasTransitionedIn) ClosePopup();
    }
}
