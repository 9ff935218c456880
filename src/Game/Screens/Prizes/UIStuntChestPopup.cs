/*
 * Runs the popup for a stunt chest whose reward was issued before it opened. The reward type in
 * the data and the tracker's prize decide between coins of one vehicle and gems, and with that the
 * setting, the box and the triggers. The timeline calls Reveal, Collect and Leave; OpenBox and
 * OnContinueClicked only set the trigger that lets it go on. Paying for the next chest leads into
 * the same way out as the main button.
 */
using Engine;
using Reward = BobbleRally.StuntTracker.StuntReward;

namespace BobbleRally;

/// <summary>Opens a full stunt chest. Its prize is already in the wallet. The player can pay to start with the next chest at once.</summary>
public sealed class UIStuntChestPopup : PrizePopup<UIStuntChestPopup.StuntPopupData>
{
    public const string k_name = "StuntPopup";

    private const string k_mine = "SET_MINES";
    private const int k_coins = 30, k_gems = 26;

    internal Label m_currencyVehicleNameText = null!, m_timerCountdown = null!, m_stuntChestUnlockCost = null!;

    /// <summary>What the coins buy.</summary>
    internal Panel m_use = null!;
    internal Label m_useText = null!;

    private Countdown m_countdown = null!;

    public sealed class StuntPopupData(string title, string body, Reward rewardType, Action? confirmAction) : PopupData(title, body, confirmAction)
    {
        public Reward RewardType { get; } = rewardType;
    }

    protected override string IdleState => "Stunt_Idle";

    private static StuntTracker Stunts => Game.Player.StuntTracker;

    /// <summary>
    /// Null unless the prize is coins. The methods below take null to mean gems.
    /// </summary>
    private Truck? PrizeVehicle => Data!.RewardType == Reward.Currency ? Game.SetLibrary.GetTruck(Stunts.PrizeVehicle) : null;

    /// <summary>Claims the full chest, and opens this popup.</summary>
    public static PopupBase? Open(Action? then = null) =>
        Game.ScreenManager.OpenPopup(k_name, new StuntPopupData("STUNT_CHEST_TITLE", "", Stunts.IssueReward(), then));

    /// <summary>
    /// Reached by a press, or from the idle clip after 1.2 s. Without a reward there is no state to
    /// open into, so the popup answers at once instead of staying in idle.
    /// </summary>
    public override void OpenBox()
    {
        if (Data!.RewardType == Reward.None)
        {
            BraskCore.LogError("Stunt chest reward is None");
            Answer(Data.ConfirmAction);
        }
        else m_show.SetTrigger(Data.RewardType == Reward.Currency ? "CashReward" : "PremiumReward");
    }

    public override void Reveal()
    {
        Game.FrontEndAudio.ChestOpens.Play();
        EventRouter.Global.RouteEvent(AudioEventCode.GiftContentsAppear);
        Stage.Reveal();
        if (PrizeVehicle is { } truck) Stage.Loot.ThrowCoins(k_coins, truck.CoinColours);
        else Stage.Loot.ThrowGems(k_gems);
        bool isPremium = PrizeVehicle == null;
        // Only one of the first two amounts is above zero: a prize of 50 gives (50, 0) for coins
        // and (0, 50) for gems.
        m_amounts.Show(isPremium ? 0 : Stunts.PrizeAmount, isPremium ? Stunts.PrizeAmount : 0, tokens: 0);
    }

    public override void Collect()
    {
        bool isPremium = PrizeVehicle == null;
        // Before base.Collect, so that the counters are visible and set back when the loot starts
        // to fly towards them.
        m_purse.Take(PrizeVehicle, isPremium ? 0 : Stunts.PrizeAmount, isPremium ? Stunts.PrizeAmount : 0);
        base.Collect();
    }

    public override void OnContinueClicked()
    {
        // Clicks, the back key and a paid unlock all lead here. Disabling the button lets only the
        // first of them set a trigger.
        if (!m_continueButton.IsInteractable) return;
        EnableContinueButton(false);
        m_show.SetTrigger(Data!.RewardType == Reward.Currency ? "CashCollected" : "PremiumCollected");
    }

    /// <summary>If the player can't pay, the popup stays open.</summary>
    public void OnUnlockNextChest()
    {
        // The button is checked before Buy, so nothing is paid while the chest is still opening or
        // already leaving.
        if (m_continueButton.IsInteractable && StuntUnlock.Buy()) OnContinueClicked();
    }

    public override void Leave() => Answer(Data!.ConfirmAction);

    protected override void OnPopupDataRecieved(StuntPopupData popupData)
    {
        m_countdown = new Countdown(m_timerCountdown);
        if (PrizeVehicle is { } truck)
        {
            m_amounts.Colours = truck.CoinColours;
            m_currencyVehicleNameText.Text = BraskCore.LocaliseFormat("STUNT_CHEST_COINS", truck.LocalisedName);
        }
        // Not every prize has a use to show. The panel is hidden then, and its text emptied.
        var use = PrizeVehicle is { } owner ? Guide.FindUseOfPrize(owner) : null;
        m_use.Owner.SetActive(use != null);
        m_useText.Text = use?.Text ?? "";
        // Gems have no vehicle, so they get the mine as their setting and a chest without coin
        // colours.
        Open(PrizeVehicle?.Home ?? k_mine, chest => ChestBox.AddTo(chest, PrizeVehicle?.CoinColours));
    }

    protected override void UpdateCallback()
    {
        // Refreshed on each update, as the wait goes on while the popup is open.
        m_countdown.Show(Stunts.SecondsUntilNextStuntChest);
        m_stuntChestUnlockCost.Text = Kit.Plain(Stunts.UnlockCost);
    }
}
