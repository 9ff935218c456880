/*
 * Shows the races and prizes of the day beside the lives that are left, and offers two ways to get
 * more. Both buttons first call BeginToWait, which locks the popup and subscribes to the manager,
 * and then send their request. The result comes back through OnLivesAwarded, which closes the
 * popup or unlocks it for another try. m_isWaiting tells whether the subscription exists, so it is
 * made once and removed once.
 */
using Engine;

namespace BobbleRally;

/// <summary>The player has no lives left. Sells a full set of them, or gives one for watching an advertisement.</summary>
public sealed class UIDailyChallengeNoLivesPopup : PopupBase<UIConfirmationPopup.ConfirmationPopupData>
{
    internal Button m_continueButton = null!, m_cancelButton = null!, m_watchAdButton = null!;
    internal Label m_cancelButtonText = null!, m_refillLivesText = null!, m_refillLivesCostText = null!;
    internal Counter m_premiumCurrencyText = null!;
    internal Panel m_day = null!;
    internal UIDailyChallengeRace[] m_challenges = [];
    internal UIDailyChallengeReward[] m_rewards = [];
    internal UIDailyChallengeHeart[] m_lifes = [];

    private bool m_isWaiting;

    private static DailyChallengeManager Manager => Game.DailyChallengeManager;

    public override bool OnBackButton() => Handle(OnCancelButtonClicked);

    /// <summary>The manager asks for confirmation before it takes any gems.</summary>
    public void OnConfirmButtonClicked()
    {
        if (!ScreenCollection.CanPressButton()) return;
        // Subscribes before the request goes out, so that a result which arrives at once isn't
        // missed.
        BeginToWait();
        Manager.RefillLives();
    }

    public void OnWatchAdForLife()
    {
        BeginToWait();
        Manager.WatchAdForLife();
    }

    protected override void OnPopupDataRecieved(UIConfirmationPopup.ConfirmationPopupData popupData)
    {
        var races = Manager.ActiveChallenges;
        var rewards = Manager.GetRewards(includeSuperchargedTokens: true);
        UIDailyChallengeRace.Show(m_challenges, races);
        DailyParts.Fill(m_rewards, rewards, static (part, reward) => part.SetInfo(reward));
        m_day.Owner.SetActive(races.Count > 0);
        UIDailyChallengeHeart.Show(m_lifes, Manager.LifeCount, setInstantly: true);
        LocaliseStringToTextComponent(m_cancelButtonText, popupData.CancelButtonText);
        // What a refill adds, not the total: with room for 3 lives and 1 left, it reads +2.
        m_refillLivesText.Text = $"+{Manager.MaxLives - Manager.LifeCount}";
        m_refillLivesCostText.Text = Kit.Number(Manager.NextLivesPurchaseCost);
        m_continueButton.Owner.SetActive(Manager.SellsLives);
        m_premiumCurrencyText.Owner.SetActive(Manager.SellsLives);
        m_watchAdButton.Owner.SetActive(Manager.AdForLiveAvailable && Game.DeviceSupportsAdvertisements);
        UpdatePremiumCurrency();
        // The focus is never on the button that costs gems, so that nobody presses it by mistake.
        FirstSelectedUIObject = m_watchAdButton.Owner.IsSwitchedOn ? m_watchAdButton : m_cancelButton;
    }

    protected override void OnDestroyCallback()
    {
        base.OnDestroyCallback();
        // The popup can be destroyed while a request is still running. Without this, the manager
        // would keep a handler that works on dead buttons.
        StopWaiting();
    }

    private void BeginToWait()
    {
        if (m_isWaiting) return;
        m_isWaiting = true;
        // Locks all three buttons, cancel included, until OnLivesAwarded has the result.
        EnableButtons(false);
        Manager.OnLivesAwarded += OnLivesAwarded;
    }

    private void StopWaiting()
    {
        // Looks for the manager in the world instead of using the property, as it may be gone when
        // this runs during destruction. Then there is nothing to unsubscribe from.
        if (m_isWaiting && World.Find<DailyChallengeManager>() is { } manager) manager.OnLivesAwarded -= OnLivesAwarded;
        m_isWaiting = false;
    }

    private void OnLivesAwarded(bool success)
    {
        StopWaiting();
        UILoadingPopup.Close();
        // Success goes on with the caller's confirm action. A failure with lives still to sync
        // leaves as if the player had cancelled. After other failures the popup stays open, with
        // the balance read again and the buttons unlocked.
        if (success) Answer(Data?.ConfirmAction);
        else if (Manager.HasLivesToSync) OnCancelButtonClicked();
        else
        {
            UpdatePremiumCurrency();
            EnableButtons(true);
        }
    }

    private void EnableButtons(bool enable) => m_continueButton.IsInteractable = m_cancelButton.IsInteractable = m_watchAdButton.IsInteractable = enable;

    private void UpdatePremiumCurrency() => m_premiumCurrencyText.Value = Currency.GetBalance(Currency.k_premium);
}
