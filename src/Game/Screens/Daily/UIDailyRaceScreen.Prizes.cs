/*
 * Pays the prizes of the day and then shows them one popup at a time. Collect asks the manager,
 * and on success AwardPrizes adds the rewards to the balances, keeps what the popups need in two
 * fields and reports the amounts as one claim. NextPrize opens what is waiting, and
 * OnPrizesAwarded, the callback given to both popups, calls it again or leaves for the garage or
 * the home screen. The fields have to be filled before NextPrize runs, because it goes home when
 * both are null.
 */
using Engine;
using RewardInfo = BobbleRally.DailyChallengeManager.RewardInfo;
using RewardType = BobbleRally.DailyChallengeManager.RewardType;

namespace BobbleRally;

// All prizes are added to the wallet before the first popup opens.
public sealed partial class UIDailyRaceScreen
{
    private UIDailyRacePrizes.PrizesData? m_normalPrizePopupData;
    private UIDailyQuellonReward.QuellonData? m_superchargePrizePopupData;

    private void Collect(Action failed)
    {
        EnableButtons(false);
        Manager.Collect((success, isSupercharged) =>
        {
            // Ends the wait in RefreshDailyChallenges if the collection was started there. After a
            // success no day has been stored, so that routine stops without showing the races.
            m_isSyncing = false;
            if (success) AwardPrizes(isSupercharged);
            else failed();
        });
    }

    private void AwardPrizes(bool supercharged)
    {
        var rewards = Manager.GetRewards(includeSuperchargedTokens: true);
        var tokens = rewards.FindAll(static reward => reward.IsSuperchargedTokens);
        var others = rewards.FindAll(static reward => !reward.IsSuperchargedTokens);
        var paid = new Dictionary<string, int>();
        if (others.Count > 0)
        {
            m_normalPrizePopupData = new UIDailyRacePrizes.PrizesData();
            // If tokens follow, this popup isn't the final one, and OnPrizesAwarded can go on to
            // theirs.
            m_normalPrizePopupData.SetInfo(finalReward: tokens.Count == 0, supercharged, OnPrizesAwarded);
            foreach (var reward in others) Pay(reward, m_normalPrizePopupData, paid);
        }
        if (tokens.Count > 0) PayTokens(tokens.Sum(static reward => reward.m_currencyQuantity), supercharged);
        // The token prize can bring coins for a vehicle, too. They are added to what is already
        // listed under that key, so 30 from a box and 20 from here are claimed as 50.
        if (m_superchargePrizePopupData is { m_truckCoinsToAward: > 0 } won)
            paid[won.m_truckToAward] = paid.GetValueOrDefault(won.m_truckToAward) + won.m_truckCoinsToAward;
        var claim = new DailyPrizeClaim(paid, m_superchargePrizePopupData?.m_superchargedCoinsToAward ?? 0);
        EventRouter.Global.RouteEvent(GameEventCode.Daily_PrizesClaimed, claim);
        Manager.EndCollecting();
        BraskPlayerPrefs.CloudSync();
        NextPrize();
    }

    private void Pay(RewardInfo reward, UIDailyRacePrizes.PrizesData record, Dictionary<string, int> paid)
    {
        // Comes first, because it sets the vehicle and the amount of the box, which are read
        // below.
        if (reward.m_type == RewardType.MysteryBox) FillBox(reward);
        string currency = reward.CurrencyType;
        // Only the first reward in a currency records the balance. With 200 coins and rewards of
        // 100 and 50, the popup gets 200 as the start, and the claim gets 150.
        if (!record.ContainsCurrency(currency)) record.SetCurrency(currency, Currency.GetBalance(currency));
        int amount = reward.m_currencyQuantity * (reward.m_type == RewardType.MysteryBox ? reward.m_quantity : 1);
        Game.Currency.AddToBalance(new(currency, amount), logAnalytics: false, isPurchase: false);
        paid[currency] = paid.GetValueOrDefault(currency) + amount;
    }

    /// <summary>Fills the box with coins for a random vehicle of the player that can still use them.</summary>
    private void FillBox(RewardInfo box)
    {
        var truck = World.Random.Pick(Game.SetLibrary.GetOwnedTrucks(includeMaxCurrencyTrucks: false));
        box.m_truckType = truck.Name;
        // The cast drops any fraction, so 25 coins times 1.5 would give 37.
        box.m_currencyQuantity = (int)(Manager.NormalCurrencyRewardQuantity * (truck.IsSupercharged ? Manager.SuperchargedRewardMultiplier : 1));
    }

    private void PayTokens(int count, bool supercharged)
    {
        const string Tokens = "SuperchargedCoins";
        int before = Currency.GetBalance(Tokens);
        Game.Currency.AddToBalance(new(Tokens, count), logAnalytics: false, isPurchase: false);
        Manager.AwardSuperchargedPrize((truck, coinsBefore, coins) =>
        {
            m_superchargePrizePopupData = new UIDailyQuellonReward.QuellonData();
            m_superchargePrizePopupData.SetInfo(before, count, truck, coinsBefore, coins, supercharged, OnPrizesAwarded);
        });
    }

    private void NextPrize()
    {
        if (m_normalPrizePopupData is { } prizes)
        {
            // Cleared before the popup opens, so that the next call moves on to the tokens or goes
            // home.
            m_normalPrizePopupData = null;
            Game.ScreenManager.OpenPopup(Game.k_dailyChallengePrizePopopName, prizes);
        }
        else if (m_superchargePrizePopupData is { } tokens)
        {
            m_superchargePrizePopupData = null;
            Game.ScreenManager.OpenPopup(Game.k_superchargedPrizePopopName, tokens);
        }
        else GoHome();
        EnableCanvases(false);      // hides the screen, which would otherwise be visible between two popups
    }

    private void OnPrizesAwarded(bool finalPrizeAwarded, string awardedTruckType)
    {
        if (!finalPrizeAwarded) NextPrize();
        else if (Game.SetLibrary.GetTruck(awardedTruckType) is { } truck && Game.SetLibrary.GetSetForTruck(truck) is { } set) ShowInGarage(truck, set);
        else GoHome();
    }

    private void ShowInGarage(Truck truck, SetLibrary.Set set)
    {
        set.LastSelectedTruckIndex = truck.Index;
        // Set before leaving, because OnStageLoaded uses it to select a stage of this set.
        m_prizeSet = set;
        ReturnToFrontEnd(Game.k_vehicleSelectScreenName);
    }
}
