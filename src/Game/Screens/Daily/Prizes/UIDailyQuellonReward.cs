/*
 * Shows the tokens that were won filling a bar, and the vehicle that a full bar brings.
 * OnPopupDataRecieved sets up the stage, the texts and the old count; from then on the timeline
 * DailyPrizeMotion.Tokens calls the public methods. OnBarAnimationEnded decides whether the popup
 * closes or goes on through PutBox, OpenBox, Reveal and Collect. The vehicle is revealed even if
 * the player gets coins for it, and the coins are then counted in parts before OnClosePopup
 * reports the result.
 */
using System.Globalization;
using Engine;

namespace BobbleRally;

/// <summary>Tokens pour into a bar. When it is full, a box appears with a supercharged vehicle, or with coins if the player already owns them all.</summary>
public sealed class UIDailyQuellonReward : CupPopup<UIDailyQuellonReward.QuellonData>
{
    private const float k_vehicleSize = 1.2f, k_belowName = 5.1f, k_vehicleTurn = 30, k_vehicleDrop = 1.6f;

    internal Label m_coinsToAwardText = null!, m_coinBarText = null!, m_explanation = null!, m_truckName = null!, m_rewardAmountText = null!;
    internal Picture m_tokenImage = null!;
    internal Bar m_coinBar = null!;
    internal Counter m_currency = null!;

    /// <summary>
    /// The sum and the number of the parts counted so far. PartOf needs both to work out the next
    /// part.
    /// </summary>
    private int m_currencyAwarded, m_currencyAwardedIndex;

    public sealed class QuellonData : PopupData
    {
        /// <summary>
        /// m_truckCoinsBeforeAward doesn't keep its first value: OnAddCurrencyPart uses it as the
        /// running balance.
        /// </summary>
        internal int m_superchargedCoinsBeforeAward, m_superchargedCoinsToAward = 1, m_truckCoinsBeforeAward, m_truckCoinsToAward = 1;

        /// <summary>Empty if there aren't enough tokens yet.</summary>
        internal string m_truckToAward = "";

        internal bool m_supercharged;

        /// <summary>Gets whether no other popup follows, and the vehicle.</summary>
        public Action<bool, string>? OnComplete { get; private set; }

        /// <summary>The number of tokens before any are spent on a vehicle.</summary>
        public int CoinsBeforePrize => m_superchargedCoinsBeforeAward + m_superchargedCoinsToAward;

        /// <summary>
        /// With a truckCoinsToAward of 0 the vehicle itself is the prize, and no coins are counted.
        /// </summary>
        public void SetInfo(
            int superchargedCoinsBeforeAward, int superchargedCoinsToAward, string truckToAward, int truckCoinsBeforeAward, int truckCoinsToAward,
            bool supercharged, Action<bool, string> onComplete)
        {
            m_superchargedCoinsBeforeAward = superchargedCoinsBeforeAward;
            m_superchargedCoinsToAward = superchargedCoinsToAward;
            m_truckToAward = truckToAward;
            m_truckCoinsBeforeAward = truckCoinsBeforeAward;
            m_truckCoinsToAward = truckCoinsToAward;
            m_supercharged = supercharged;
            OnComplete = onComplete;
        }
    }

    /// <summary>
    /// Must be at least 1, as Present uses it as the upper limit of a range from 1, and
    /// UpdateCoinBar divides by it.
    /// </summary>
    private static int Needed => Game.DailyChallengeManager.MaxSuperchargedTokens;

    /// <summary>
    /// Null means that there is no vehicle to award. This, and not the number of tokens, decides
    /// how the popup goes on.
    /// </summary>
    private Truck? Truck => Game.SetLibrary.GetTruck(Data!.m_truckToAward);

    /// <summary>Explains to the player what tokens are for.</summary>
    public static string Explain() => BraskCore.LocaliseFormat("PRIZE_SUPERCHARGED", Needed);

    /// <summary>Such as "5 / 7".</summary>
    public static string CountOf(int tokens) => string.Create(CultureInfo.InvariantCulture, $"{tokens} / {Needed}");

    public void Present()
    {
        EventRouter.Global.RouteEvent(AudioEventCode.GiftOpens);
        Stage.Reveal();
        Stage.Box.Shake(0.6f);
        Celebrate();
        // Between one token and a full bar's worth is thrown, whatever the award: if 7 are needed,
        // 0 throws 1 and 9 throws 7.
        Pour(loot => loot.ThrowTokens(Math.Clamp(Data!.m_superchargedCoinsToAward, 1, Needed)), m_tokenImage);
    }

    public void OnCoinEnteredIntoBox()
    {
        EventRouter.Global.RouteEvent(AudioEventCode.GiftDiamond);
        m_tokenImage.ScaleTo(1, 0.3f, Ease.BackOut, from: 1.5f);
        UpdateCoinBar(Data!.CoinsBeforePrize, setInstantly: false);
    }

    public void OnBarAnimationEnded() => m_show.SetTrigger(Truck != null ? "CoinAwarded" : "TokensKept");

    /// <summary>Shows the box that the player gets for the tokens.</summary>
    public void PutBox()
    {
        Game.FrontEndAudio.ScreenTransition.Play();
        // The inherited method celebrates first and then sets the toys in suspense, which lasts
        // until Reveal celebrates again.
        PutBox(PresentBox.AddChargedTo);
    }

    /// <summary>Called when the player opens the box, or after a while by itself.</summary>
    public void OpenBox() => m_show.SetTrigger("CarReward");

    public void Reveal()
    {
        Game.FrontEndAudio.UnlockQuellonTruck.Play();
        Stage.Reveal();
        Celebrate();
        // The opened box makes way for the vehicle, which is created in the same place on the
        // stage.
        Stage.Box.Owner.SetActive(false);
        // Can't be null on this path, as OnBarAnimationEnded triggers "CoinAwarded" only if there
        // is a vehicle.
        var truck = Truck!;
        // Tall vehicles are made smaller to stay below the name: a height of 3 gives 1.2, a height
        // of 6 gives 0.85.
        var pose = new Pose(default, Pose.Turn(0, k_vehicleTurn), new(MathF.Min(k_vehicleSize, k_belowName / truck.Data.Height)));
        var vehicle = World.Create(truck.Name, owner => DisplayVehicle.AddTo(owner, truck.Data), Stage.Owner, pose).Require<DisplayVehicle>();
        // Changes a copy for display; the truck's own honours stay as they are.
        vehicle.Honours = truck.Honours with { IsSupercharged = true };
        vehicle.Drop(k_vehicleDrop);
    }

    public void Collect() => m_show.SetTrigger("CarCollected");

    /// <summary>Pays one part of the coins. Does nothing if the player has won a vehicle instead.</summary>
    public void OnAddCurrencyPart()
    {
        // The timeline calls this six times in either case, so without coins each call has to end
        // here.
        if (Data!.m_truckCoinsToAward == 0 || Truck is not { } truck) return;
        // 100 coins are paid as five parts of 16 and a last one of 20.
        int part = UIDailyRacePrizes.PartOf(Data.m_truckCoinsToAward, m_currencyAwarded, m_currencyAwardedIndex++);
        m_currencyAwarded += part;
        m_currency.Value = Data.m_truckCoinsBeforeAward += part;
        EventRouter.Global.RouteEvent(AudioEventCode.GiftCoins);
        Pour(loot => loot.ThrowCoins(5, truck.CoinColours), m_currency.Icon);
    }

    public void OnClosePopup() => Answer(() => Data!.OnComplete?.Invoke(true, Data.m_truckToAward));

    public override void Press()
    {
        // During a transition a further press is dropped, so it can't set a trigger for a state
        // that is already being left.
        if (m_show.IsInTransition()) return;
        if (m_show.StateName() == "QLReward_Idle") OpenBox();
        if (m_show.StateName() == "Reward_Idle") Collect();
    }

    protected override void OnPopupDataRecieved(QuellonData popupData)
    {
        // Comes first, as it creates the stage that the timeline's calls use.
        Open(popupData.m_supercharged);
        m_coinsToAwardText.Text = string.Create(CultureInfo.InvariantCulture, $"+{popupData.m_superchargedCoinsToAward}");
        m_explanation.Text = Explain();
        UpdateCoinBar(popupData.m_superchargedCoinsBeforeAward, setInstantly: true);
        bool paysCoins = popupData.m_truckCoinsToAward > 0 && Truck != null;
        m_currency.Owner.SetActive(paysCoins);
        m_rewardAmountText.Owner.SetActive(Truck != null);
        // Without a vehicle its texts can stay empty, because the timeline then closes the popup
        // from "Kept" and never shows their box.
        if (Truck is not { } truck) return;
        m_truckName.Text = truck.LocalisedName.ToUpper(Localisation.Here.Culture);
        m_rewardAmountText.Text = paysCoins
            ? BraskCore.LocaliseFormat("PRIZE_COINS_COUNT", popupData.m_truckCoinsToAward)
            : BraskCore.Localise("SUPERCHARGED_TITLE");
        m_currency.Coin!.Colours = truck.CoinColours;
        m_currency.Show(popupData.m_truckCoinsBeforeAward);
    }

    private void UpdateCoinBar(int coins, bool setInstantly)
    {
        m_coinBarText.Text = CountOf(coins);
        // The cast avoids integer division, which would give 0 for 5 of 7 instead of about 0.71.
        // The share stops at 1, while the text shows the full count.
        float share = Math.Clamp(coins / (float)Needed, 0, 1);
        if (setInstantly) m_coinBar.Show(share);
        else m_coinBar.Value = share;
    }
}
