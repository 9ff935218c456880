using Engine;

namespace BobbleRally;

/// <summary>Opens all waiting gifts, one after the other. The first one is already in the wallet when this popup opens.</summary>
public sealed class UIGiftPopup : PrizePopup<UIGiftPopup.GiftPopupData>
{
    public const string k_name = "GiftPopup";

    /// <summary>The notification that announces the next gift while the game is closed.</summary>
    [ForPhones] public const string k_notificationName = "GiftNotification";
    [ForPhones] public const string k_notificationTitleKey = "GIFT_NOTIFICATION_TITLE", k_notificationBodyKey = "GIFT_NOTIFICATION_BODY";

    private const string k_place = "cottage";
    private const int k_pieces = 26;

    internal Button m_doubleButton = null!, m_remindButton = null!;
    internal Label m_numGiftsText = null!, m_timerText = null!;

    /// <summary>Only one of them is visible: there are more gifts, or the next one isn't ready yet.</summary>
    internal Component m_moreGifts = null!, m_nextGift = null!;

    private Countdown m_countdown = null!;
    private bool m_remindSelected, m_isDoubled;
    private int m_giftsAvailable;

    public sealed class GiftPopupData(string title, string body, Action? confirmAction) : PopupData(title, body, confirmAction);

    protected override string IdleState => "Gift_Idle";

    private static GiftManager Gifts => Game.Player.GiftManager;

    private static int Gems => Gifts.LastAwardedGift?.GetPremiumCurrency?.Quantity ?? 0;
    private static int Coins => Gifts.LastAwardedGift?.GetSoftCurrency?.Quantity ?? 0;

    private int Times => m_isDoubled ? 2 : 1;

    /// <summary>The vehicle whose coins are in the gift.</summary>
    private static Truck? Truck =>
        Gifts.LastAwardedGift?.GetSoftCurrency is { } coins ? Game.SetLibrary.Trucks.FirstOrDefault(truck => truck.CurrencyName == coins.Name) : null;

    public override void OpenBox() => m_show.SetTrigger("RewardClaimed");

    public override void Reveal()
    {
        EventRouter.Global.RouteEvent(AudioEventCode.GiftOpens);
        EventRouter.Global.RouteEvent(AudioEventCode.GiftContentsAppear);
        Stage.Reveal();
        if (Truck is { } truck)
        {
            m_amounts.Colours = truck.CoinColours;
            TitleText!.Text = BraskCore.LocaliseFormat("GIFT_COINS", truck.LocalisedName).ToUpper(Localisation.Here.Culture);
            Stage.Loot.ThrowCoins(k_pieces, truck.CoinColours);
        }
        if (Gems > 0) Stage.Loot.ThrowGems(Truck == null ? k_pieces : k_pieces / 2);
        Stage.Loot.ThrowTokens(Gifts.LastSuperChargedCoinsAwarded);
        m_amounts.Show(Coins, Gems, Gifts.LastSuperChargedCoinsAwarded);
        RefreshValues();
    }

    public override void Collect()
    {
        m_purse.Take(Truck, Times * Coins, Times * Gems);
        base.Collect();
    }

    /// <summary>Shows the next gift, or closes the popup.</summary>
    public override void OnContinueClicked()
    {
        if (!m_continueButton.IsInteractable) return;
        EnableContinueButton(false);
        EventRouter.Global.RouteEvent(GameEventCode.Gift_Collected, new GiftCollected(Times * Coins, Truck?.Name ?? "", Times * Gems, m_remindSelected));
        m_giftsAvailable--;
        if (m_giftsAvailable <= 0 && !Game.Player.IsChild) Game.Settings.OfferNotifications();
        m_show.SetTrigger(m_giftsAvailable > 0 ? "NextBox" : "Outro");
    }

    /// <summary>Gives the second gift. It has the same content as the first, and the list of gifts then moves on by two.</summary>
    public void ShowNextBox()
    {
        m_isDoubled = false;
        Gifts.AwardGift(repeatLastGift: false);
        Gifts.StartNextGiftTimer();
        Gifts.StartNextGiftTimer();
        Game.FrontEndAudio.ScreenTransition.Play();
        Stage.Put(PresentBox.AddTo);
    }

    /// <summary>Doubles the gift if the player watches an advertisement.</summary>
    public void OnDoubleButtonPressed()
    {
        m_doubleButton.IsInteractable = false;
        if (!BraskCore.IsInternetAvailable)
        {
            Game.ShowNoInternetPopup();
            return;
        }
        int gift = m_giftsAvailable;
        if (Game.AdsManager.WatchForReward(AdsManager.ZoneType.GiftDoubler, earned => OnIncentiveVideoWatched(earned, gift))) return;
        m_doubleButton.IsInteractable = true;
        Game.ShowNews("POPUP_SORRY", "AD_UNAVAILABLE", topic: "tv");
    }

    public void OnRemindClicked()
    {
        m_remindSelected = true;
        Game.Settings.ForceNotificationsOn();
        m_remindButton.Vanish();
    }

    public override void Leave() => Answer(Data!.ConfirmAction);

    protected override void OnPopupDataRecieved(GiftPopupData popupData)
    {
        m_countdown = new Countdown(m_timerText, Countdown.ShortClock);
        m_giftsAvailable = Math.Max(1, Gifts.NumGiftChargesAvailable);
        // The gift on the stand is used up now, whenever the player leaves.
        if (m_giftsAvailable > 1) Gifts.KeepOneCharge();
        else Gifts.StartNextGiftTimer();
        m_remindButton.Owner.SetActive(BraskNotifications.Get.IsSupported && !Game.Settings.EnableNotifications);
        RefreshValues();
        Open(k_place, PresentBox.AddTo);
    }

    protected override void UpdateCallback()
    {
        if (Gifts.SecondsUntilNextGift is > 0 and var left) m_countdown.Show(left);
    }

    private void RefreshValues()
    {
        m_numGiftsText.Text = $"x{m_giftsAvailable}";
        m_moreGifts.Owner.SetActive(m_giftsAvailable > 1);
        m_nextGift.Owner.SetActive(m_giftsAvailable <= 1);
        bool canDouble = Game.DeviceSupportsAdvertisements && BraskCore.IsInternetAvailable;
        m_doubleButton.Switch(canDouble);
        m_doubleButton.IsInteractable = canDouble;
        LocaliseStringToTextComponent(m_doubleButton.Owner.Require<ButtonLook>().Caption, "BUTTON_DOUBLE");
    }

    /// <param name="gift">The one for which the player has watched. If the network pays late, the next one may already be open.</param>
    private void OnIncentiveVideoWatched(int earned, int gift)
    {
        if (earned > 0) Gifts.AwardGift(repeatLastGift: true);
        if (!this.IsAlive() || gift != m_giftsAvailable) return;
        m_doubleButton.IsInteractable = true;
        if (earned == 0) return;
        m_isDoubled = true;
        m_amounts.Double();
        m_doubleButton.Vanish();
    }
}
