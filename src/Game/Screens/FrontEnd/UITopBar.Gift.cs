using Engine;

namespace BobbleRally;

public sealed partial class UITopBar
{
    private const string k_giftButtonReadyKey = "GIFT_READY";
    private const int k_maxGiftCharges = 2;

    private bool m_allowEnableGiftButton = true, m_giftButtonActive;
    private int m_giftCharges = -1;

    public Label GiftTimerText { get; internal set; } = null!;
    public Badge GiftBadge { get; internal set; } = null!;

    internal Countdown GiftCountdown { get; set; } = null!;
    internal Shaking GiftShaking { get; set; } = null!;

    private static GiftManager Gifts => Game.Player.GiftManager;

    public void EnableGiftButton(bool enable) =>
        GiftButton.IsInteractable = GiftShaking.IsEnabled = m_giftButtonActive = enable;

    /// <summary>Opened only when the service agrees about the time, or setting the machine's clock would bring as many as one likes.</summary>
    public void OnGiftClicked()
    {
        if (!ScreenCollection.CanPressButton()) return;
        EnableGiftButton(false);
        if (Game.CanValidateClientTime) Run(Game.ValidateClientTime(OnGiftValidationComplete));
        else Game.ShowNoInternetPopup();
    }

    private void OnGiftValidationComplete(bool? isValid)
    {
        if (isValid != true)
        {
            if (isValid == null) Game.ShowNoAnswerPopup();
            else Game.ShowNews("POPUP_SORRY", "POPUP_HANDSHAKE_FAILED");
            return;
        }
        m_allowCurrencyUpdate = false;
        Gifts.AwardGift(repeatLastGift: false);
        Game.ScreenManager.OpenPopup(UIGiftPopup.k_name, new UIGiftPopup.GiftPopupData("GIFT_TITLE", "GIFT_BODY", GiftPopupClosed) { FocusMethod = FocusMethod.None });
    }

    private void GiftPopupClosed()
    {
        UpdateCurrencyLabels();
        m_allowEnableGiftButton = m_allowCurrencyUpdate = true;
        GamepadController.SetSelectedElement(BackButton);
    }

    private void UpdateGift()
    {
        if (!GiftButton.Owner.IsActive) return;
        int charges = Gifts.NumGiftChargesAvailable;
        if (charges < k_maxGiftCharges && Gifts.SecondsUntilNextGift is > 0 and var left) GiftCountdown.Show(left);
        if (m_allowEnableGiftButton && charges > 0 && !m_giftButtonActive) EnableGiftButton(true);
        if (charges == m_giftCharges) return;
        GiftBadge.Count = m_giftCharges = charges;
        if (charges == k_maxGiftCharges) LocaliseStringToTextComponent(GiftTimerText, k_giftButtonReadyKey);
    }
}
