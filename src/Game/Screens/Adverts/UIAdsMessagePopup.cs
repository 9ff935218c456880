namespace BobbleRally;

/// <summary>Tells the player how to get rid of advertisements between races.</summary>
public sealed class UIAdsMessagePopup : PopupBase<UIAdsMessagePopup.AdsMessagePopupData>
{
    /// <param name="goOn">Continues to where the player was going.</param>
    public sealed class AdsMessagePopupData(Action goOn) : PopupData("ADS_MESSAGE_TITLE", "STORE_ADVERTS")
    {
        public Action GoOn { get; } = goOn;
    }

    /// <returns>False when the popup isn't due. The caller then goes on by itself.</returns>
    public static bool ShowIfDue(Action goOn) =>
        Game.AdsManager.IsMessageDue && Game.ScreenManager.OpenPopup(AdsManager.k_messagePopup, new AdsMessagePopupData(goOn)) != null;

    /// <summary>The way back from the shop leads to where the player was going.</summary>
    public void OnShopClicked() => Answer(() =>
    {
        Data?.GoOn();
        Game.Player.GotoShop();
    });

    public void OnCancelClicked() => Answer(Data?.GoOn);

    public override bool OnBackButton() => Handle(OnCancelClicked);

    protected override void AwakeCallback()
    {
        base.AwakeCallback();
        AdsManager.CountMessage();
    }
}
