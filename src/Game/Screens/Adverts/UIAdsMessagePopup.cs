namespace BobbleRally;

/// <summary>Tired of adverts between races? There is a way out of them.</summary>
public sealed class UIAdsMessagePopup : PopupBase<UIAdsMessagePopup.AdsMessagePopupData>
{
    /// <param name="goOn">To where the player wanted to go.</param>
    public sealed class AdsMessagePopupData(Action goOn) : PopupData("ADS_MESSAGE_TITLE", "STORE_ADVERTS")
    {
        public Action GoOn { get; } = goOn;
    }

    /// <returns>False when it isn't time for it: whoever asks goes on himself.</returns>
    public static bool ShowIfDue(Action goOn) =>
        Game.AdsManager.IsMessageDue && Game.ScreenManager.OpenPopup(AdsManager.k_messagePopup, new AdsMessagePopupData(goOn)) != null;

    /// <summary>From there the way back leads to where the player wanted to go.</summary>
    public void OnShopClicked() => Answer(() =>
    {
        Data?.GoOn();
        Game.Player.GotoShop();
    });

    public void OnCancelClicked() => Answer(Data?.GoOn);

    public override bool OnBackButton()
    {
        OnCancelClicked();
        return true;
    }

    protected override void AwakeCallback()
    {
        base.AwakeCallback();
        AdsManager.CountMessage();
    }
}
