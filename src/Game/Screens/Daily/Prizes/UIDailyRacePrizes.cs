using Engine;
using RewardInfo = BobbleRally.DailyChallengeManager.RewardInfo;
using RewardType = BobbleRally.DailyChallengeManager.RewardType;

namespace BobbleRally;

/// <summary>Pours one prize after the other out of the cup, and counts each in six parts. All prizes have already been added to the wallet.</summary>
public sealed class UIDailyRacePrizes : CupPopup<UIDailyRacePrizes.PrizesData>
{
    internal const int k_currencyPrizeParts = 6;

    private const int k_piecesInPart = 5, k_gemsInPart = 3;

    internal Label m_heading = null!, m_mysteryBoxTruckName = null!;
    internal PrizeAmounts m_amount = null!;

    /// <summary>The counters for a vehicle's coins and for gems. Only one of them is visible at a time.</summary>
    internal Counter m_softCurrency = null!, m_premiumCurrency = null!;

    private List<RewardInfo> m_rewards = [];
    private int m_rewardIndex, m_currencyAwarded, m_currencyAwardedIndex;
    private bool m_isBox;

    /// <summary>The balances from which the popup starts counting, by currency.</summary>
    public sealed class PrizesData : PopupData
    {
        private readonly Dictionary<string, int> m_currencies = [];

        internal bool m_finalReward, m_supercharged;

        /// <summary>Gets whether no other popup follows, and an empty text in place of a vehicle.</summary>
        public Action<bool, string>? OnComplete { get; private set; }

        public int GetCurrency(string name) => m_currencies.GetValueOrDefault(name, -1);
        public void SetCurrency(string name, int quantity) => m_currencies[name] = quantity;
        public bool ContainsCurrency(string name) => GetCurrency(name) >= 0;

        public void SetInfo(bool finalReward, bool supercharged, Action<bool, string> onComplete)
        {
            m_finalReward = finalReward;
            m_supercharged = supercharged;
            OnComplete = onComplete;
        }
    }

    private RewardInfo Reward => m_rewards[m_rewardIndex];

    private Counter Purse => Reward.m_type == RewardType.Premium ? m_premiumCurrency : m_softCurrency;

    /// <summary>The amount in one of six parts of a prize. The last part has what is left.</summary>
    public static int PartOf(int quantity, int awarded, int index) =>
        Math.Max(0, index < k_currencyPrizeParts - 1 ? Math.Min(quantity / k_currencyPrizeParts, quantity - awarded) : quantity - awarded);

    /// <summary>Shows the number, while the cup or box shakes or opens.</summary>
    public void Present()
    {
        EventRouter.Global.RouteEvent(AudioEventCode.GiftOpens);
        EventRouter.Global.RouteEvent(AudioEventCode.GiftContentsAppear);
        Stage.Reveal();
        Purse.Owner.SetActive(true);
        Stage.Box.Shake(0.5f);
        Celebrate();
    }

    public void OnAddCurrencyPart()
    {
        int part = PartOf(Reward.m_currencyQuantity, m_currencyAwarded, m_currencyAwardedIndex);
        int balance = Data!.GetCurrency(Reward.CurrencyType) + part;
        Data.SetCurrency(Reward.CurrencyType, balance);
        m_currencyAwarded += part;
        m_currencyAwardedIndex++;
        Purse.Value = balance;
        Stage.Box.Shake(0.25f);
        Pour(Purse);
        EventRouter.Global.RouteEvent(Reward.m_type == RewardType.Premium ? AudioEventCode.GiftDiamond : AudioEventCode.GiftCoins);
    }

    /// <summary>Goes on to the next prize, or ends after the last one.</summary>
    public void OnNextPrize()
    {
        Reward.PrizeCompleted();
        if (Reward.IsCompleted && m_rewardIndex < m_rewards.Count - 1) m_rewardIndex++;
        if (Reward.IsCompleted)
        {
            Answer(() => Data!.OnComplete?.Invoke(Data.m_finalReward, ""));
            return;
        }
        SetupNextReward();
        m_show.SetTrigger(m_isBox ? DailyPrizeMotion.Box : "NextPrize");
    }

    /// <summary>Also after a while by itself. Does nothing where there is no closed box.</summary>
    public override void Press()
    {
        if (!m_show.IsInTransition() && m_show.StateName() == DailyPrizeMotion.Box) m_show.SetTrigger("NextPrize");
    }

    protected override void OnPopupDataRecieved(PrizesData popupData)
    {
        m_rewards = Game.DailyChallengeManager.GetRewards(includeSuperchargedTokens: false);
        Open(popupData.m_supercharged);
        SetupNextReward();
        if (m_isBox) m_show.SetTrigger(DailyPrizeMotion.Box);
    }

    private void SetupNextReward()
    {
        SetStage(Reward.m_type == RewardType.MysteryBox);
        m_currencyAwarded = 0;
        m_currencyAwardedIndex = 0;
        m_softCurrency.Owner.SetActive(!m_isBox && Purse == m_softCurrency);
        m_premiumCurrency.Owner.SetActive(!m_isBox && Purse == m_premiumCurrency);
        Purse.Show(Data!.GetCurrency(Reward.CurrencyType));
        var truck = Game.SetLibrary.GetTruck(Reward.m_truckType);
        if (truck != null) m_softCurrency.Coin!.Colours = m_amount.Colours = truck.CoinColours;
        m_amount.Show(truck == null ? 0 : Reward.m_currencyQuantity, truck == null ? Reward.m_currencyQuantity : 0, tokens: 0);
        m_mysteryBoxTruckName.Text = truck == null ? BraskCore.Localise("PRIZE_GEMS") : BraskCore.LocaliseFormat("PRIZE_COINS", truck.LocalisedName);
    }

    /// <summary>A box is shown by itself, and all other prizes come out of the cup.</summary>
    private void SetStage(bool isBox)
    {
        if (isBox) PutBox(PresentBox.AddMysteryTo);
        else if (m_isBox) PutCup();
        m_heading.Text = BraskCore.Localise(isBox ? "PRIZE_MYSTERYBOX" : "DAILY_WON").ToUpper(Localisation.Here.Culture);
        m_isBox = isBox;
    }

    private void Pour(Counter purse)
    {
        var colours = Game.SetLibrary.GetTruck(Reward.m_truckType)?.CoinColours;
        if (colours != null) Pour(loot => loot.ThrowCoins(k_piecesInPart, colours), purse.Icon);
        else Pour(static loot => loot.ThrowGems(k_gemsInPart), purse.Icon);
    }
}
