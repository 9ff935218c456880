using Engine;

namespace BobbleRally;

public sealed partial class UITopBar
{
    private const string k_giftButtonReadyKey = "GIFT_READY";
    private const int k_maxGiftCharges = 2;
    private const double k_patience = 0.25;     // seconds until the button shows that the player has to wait
    private const double k_turn = 2;            // seconds for each of its two texts

    private bool m_allowEnableGiftButton = true, m_giftButtonActive, m_saysReady;

    /// <summary>Running while the service is asked for the time. The answer counts only if the player is still on the same screen.</summary>
    private Routine? m_giftCheck;
    private ScreenBase? m_giftScreen;
    private double m_giftAskedAt;

    public Label GiftTimerText { get; internal set; } = null!;
    public Badge GiftBadge { get; internal set; } = null!;

    internal Countdown GiftCountdown { get; set; } = null!;
    internal Shaking GiftShaking { get; set; } = null!;
    internal Picture GiftIcon { get; set; } = null!;

    private static GiftManager Gifts => Game.Player.GiftManager;

    private bool WaitsForGift => m_giftCheck is { IsOver: false };

    public void EnableGiftButton(bool enable) =>
        GiftButton.IsInteractable = GiftShaking.IsEnabled = m_giftButtonActive = enable;

    /// <summary>Checks the time with the service first. Otherwise, players could get any number of gifts by changing the machine's clock.</summary>
    public void OnGiftClicked()
    {
        if (WaitsForGift || !ScreenCollection.CanPressButton()) return;
        EnableGiftButton(false);
        m_giftScreen = Game.ScreenManager.TopScreen;
        m_giftAskedAt = Time.RealNow;
        if (Game.CanValidateClientTime) m_giftCheck = Run(Game.ValidateClientTime(OnGiftValidationComplete));
        else Game.ShowNoInternetPopup();
    }

    // If the player has left the screen meanwhile, the gift stays in the top bar.
    private void OnGiftValidationComplete(bool? isValid)
    {
        if (Game.ScreenManager.TopScreen != m_giftScreen || Game.ScreenManager.IsPopupShowing) return;
        if (isValid != true)
        {
            if (isValid == null) Game.ShowNoAnswerPopup();
            else Game.ShowNews("POPUP_SORRY", "POPUP_HANDSHAKE_FAILED", topic: "globe");
            return;
        }
        m_allowCurrencyUpdate = false;
        Gifts.AwardGift(repeatLastGift: false);
        var gift = new UIGiftPopup.GiftPopupData("GIFT_TITLE", "GIFT_BODY", GiftPopupClosed) { FocusMethod = FocusMethod.None };
        Game.ScreenManager.OpenPopup(UIGiftPopup.k_name, gift);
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
        GiftIcon.Sprite = Kit.Sprite(WaitsForGift && Time.RealNow > m_giftAskedAt + k_patience ? "hourglass" : "gift");
        int charges = Gifts.NumGiftChargesAvailable;
        SayWhen(charges);
        if (m_allowEnableGiftButton && charges > 0 && !m_giftButtonActive) EnableGiftButton(true);
        GiftBadge.Count = m_giftButtonActive ? charges : 0;        // nobody is called to a button that can't be pressed
    }

    /// <summary>While one gift waits and another is on its way, the button speaks of both in turn.</summary>
    private void SayWhen(int charges)
    {
        bool isReady = charges == k_maxGiftCharges || charges > 0 && m_giftButtonActive && Time.RealNow % (2 * k_turn) < k_turn;
        if (isReady && !m_saysReady) LocaliseStringToTextComponent(GiftTimerText, k_giftButtonReadyKey);
        else if (!isReady && Gifts.SecondsUntilNextGift is > 0 and var left) GiftCountdown.Show(left);
        m_saysReady = isReady;
    }
}
