/*
 * Passes the news of the game on to the reporting methods of this class. Hear matches the code
 * together with the type and content of what came with it, and unpacks that into arguments. A race
 * is reported in steps: its start resets the measurements, Race_Settled takes the early frame
 * rate, Race_Saved fixes the average and reports records, and Race_Ended notes the cause. The
 * report itself then waits in m_untoldRace for Board_Arrived or Race_ResultsLeft, whichever comes
 * first.
 */
using static BobbleRally.GameEventCode;

namespace BobbleRally;

public sealed partial class AnalyticsCollector
{
    // Some of these events come in the middle of a race, so this method must not create garbage.
    private void Hear(Enum code, object? news)
    {
        // The tuple is a value, so pairing the two creates no garbage. Cases are tried from the
        // top and the first match wins, so a narrow case must stand above a wide one with the same
        // code. News of another type than its case expects, or null where a type is named, matches
        // nothing and is dropped silently.
        switch ((GameEventCode)code, news)
        {
            case (Tutorial_ScreenSeen, Game.k_homeScreenName): FtueHomeScreen(); break;
            case (Tutorial_ScreenSeen, Game.k_mapScreenName): FtueLevelSelect(); break;
            case (Tutorial_ScreenSeen, Game.k_vehicleSelectScreenName): FtueVehicleScreen(); break;
            case (Tutorial_TipSeen, Tip.Gas): FtueGasTip(); break;
            case (Tutorial_TipSeen, Tip.Brake): FtueBrakeTip(); break;
            case (Tutorial_TipSeen, Tip.Mascot): FtueMascotTip(); break;
            // Seeing the tip counts as being led to the upgrades, skipping it as having found them
            // alone.
            case (Tutorial_TipSeen, Tip.Upgrade): FtueUpgrade(forced: true); break;
            case (Tutorial_TipSkipped, Tip.Upgrade): FtueUpgrade(forced: false); break;
            case (Tutorial_TipSeen, Tip.NextVehicle): FtueUnlockCarTip(); break;
            case (Onboarding_AgeTold, string year): AgeGateShown(year); break;
            case (Onboarding_NetworkAnswered, bool isLoggedIn): FacebookPrompt(isLoggedIn); break;
            case (Onboarding_FaceChosen, int face): AvatarSelected(face); break;
            case (Options_ControlsInverted, bool isInverted): ControlsInverted(isInverted); break;
            case (Friend_Added, _): AddedFriend(); break;
            case (HomeScreen_FirstAction, string action): FirstAction(action); break;
            case (Promotion_Opened, Promotion game): XPromoPopupOpened(game.Id, game.Name, game.ComputeIntent(), game.PromoBehaviour, rewarded: false); break;
            case (Promotion_Clicked, Promotion game): XPromoClickthrough(game.Id, game.Name, game.ComputeIntent(), game.PromoBehaviour, rewarded: false); break;

            // Pedals are reported in the first two races, as told by the number of races
            // completed: 0 in the first, 1 in the second. From 2 on, a press matches no case.
            case (Race_PedalPressed, string pedal) when RunsComplete == 0: FtueGasUsed(pedal); break;
            case (Race_PedalPressed, string pedal) when RunsComplete == 1: FtueGasUsed2(pedal); break;
            // A film must not reset the measurements or count as a race. Without a level the
            // pattern fails too.
            case (Race_Started, _) when Game.Level is { IsFilm: false }: ReportStart(); break;
            case (Race_Settled, _): TrackFiveSeconds(); break;
            // Sends the earnings if no report of the race has taken them yet. TakeEarnings gives
            // them out once, so after a report this adds nothing.
            case (Race_Cleared, _): TellEarnings(); break;
            case (Race_Saved, RunResult run): ReportResult(run); break;
            // A restart is reported at once, without a leaderboard. This case must stay above the
            // next one, which would match it too and keep it waiting.
            case (Race_Ended, CauseOfDeath.Restart): RaceFinished(CauseOfDeath.Restart, gotLeaderboard: false, numFriends: 0, isTopFriend: false); break;
            case (Race_Ended, CauseOfDeath cause): m_untoldRace = cause; break;
            // TellRace clears m_untoldRace, so a board that arrives after the results were left,
            // or a second one, reports nothing.
            case (Board_Arrived, LeaderboardRequest.Reply board): TellRace(board); break;
            // Reports the race without friends if no board has come by now. After the first and
            // the second run it also sends the tutorial's events.
            case (Race_ResultsLeft, _): ReportResultsLeft(); break;
            case (Daily_RaceFinished, CauseOfDeath cause): DailyChallengeRaceComplete(cause); break;
            case (Daily_LivesBought, _): DailyChallengeLivesPurchased(); break;
            case (Daily_PrizesClaimed, DailyPrizeClaim prizes): DailyChallengePrizeClaimed(prizes.Coins, prizes.Tokens); break;
            case (Duel_Started, _): MPRaceStarted(); break;
            case (Duel_Retried, _): MPRaceRetry(); break;
            // Sends the completion of the track alone. Records and milestones are handled in
            // ReportResult.
            case (Duel_StageFinished, StageInfo stage): TrackComplete(stage.Name); break;
            case (Duel_RunEnded, DuelReport run): MPRaceFinished(run); break;
            case (Duel_ProposalReceived, _): MPProposalChallengeRecieved(); break;
            case (Duel_ProposalAccepted, _): MPProposalChallengeAccepted(); break;
            case (Duel_ProposalSelected, _): MPProposalChallengeSelected(); break;
            case (StuntChest_Filled, _): ReportChest(); break;
            // The first chest has an event of its own. Below the general case, this one would
            // never be reached.
            case (StuntChest_Claimed, StuntChestClaim { IsFirst: true } first): FtueStuntChestClaimed(first.Reward, first.PrizeVehicle); break;
            case (StuntChest_Claimed, StuntChestClaim chest): StuntChestClaimed(chest.Reward, chest.PrizeVehicle); break;
            // Must come before the plain gift, which would match this news as well.
            case (Gift_Collected, GiftCollected { WithRemind: true } gift): GiftCollectedWithRemind(gift.Coins, gift.Vehicle, gift.Premium); break;
            case (Gift_Collected, GiftCollected gift): GiftCollected(gift.Coins, gift.Vehicle, gift.Premium); break;
            case (Advert_Watched, AdvertReward advert): VideoWatched(advert.Reward, advert.Amount); break;
            case (Advert_OfferEnded, bool watchedAd): TimedOfferEnded(watchedAd); break;
            case (Advert_InterstitialShown, _): InterstitialShown(); break;
            case (StuntChest_Reset, StuntChestReset reset): StuntChestReset(reset.TimedUnlock, reset.PremiumSpent); break;

            case (Currency_Spent, Payment paid): CurrencySpent(paid.ItemType, paid.Item, paid.TotalCost, paid.PremiumSpent, paid.Amount); break;
            case (Currency_Awarded, int amount): PremiumAward(amount); break;
            case (Offer_Shown, OfferNews offer): UpsellShown(offer); break;
            case (Offer_Bought, OfferNews offer): UpsellBought(offer); break;
            case (Stage_Unlocked, StageInfo.StageUnlock stage): StageUnlock(stage.Stage.SetLevelIndex, stage.IsPurchase); break;
            case (Set_Unlocked, SetLibrary.Set set): SetUnlock(set.Index); break;
            case (Duels_Unlocked, _): MultiplayerUnlocked(); break;
            case (SubDollar_Eligible, _): SubDollarEligible(); break;
            case (SubDollar_GroupChosen, string group): SubDollarGroup(group); break;

            // An unlock whose IsReported is false matches no case, so no event is sent for it.
            case (Vehicle_Unlocked, VehicleUnlock { IsReported: true } won): TruckUnlock(won.Truck.Name, won.Price, won.Location); break;
            // The vehicle must already be supercharged when the news arrives, or nothing is
            // reported.
            case (Vehicle_Supercharged, Truck { IsSupercharged: true } truck): TruckSupercharged(truck); break;
            // Part and level become one text, separated by a space.
            case (Vehicle_PartUpgraded, PartUpgrade part): UpgradePurchased($"{part.Part} {part.Level}", part.Vehicle, part.FromAd); break;
            case (Vehicle_PrestigeReached, PrestigeStep step): PrestigeLevelUp(step.Vehicle, step.Level); break;
            case (Gallery_Entered, _): GalleryEntered(); break;
            case (Gallery_VehicleViewed, Truck truck): GalleryTruckViewed(truck.Name); break;
            case (Vehicle_Previewed, Truck truck): VehiclePreviewed(truck.Name); break;
            case (Vehicle_HowToUnlock, Truck truck): VehicleHowToUnlock(truck.Name); break;
            // Vehicles 2 and 3 have their own tips; other recommendations are ignored. The
            // argument is true while the vehicle is still locked. The stage's run must already be
            // counted, as IsFirstRun expects 1, not 0.
            case (Vehicle_Recommended, Truck { Id: 2 } truck) when IsFirstRun: FtueLevel4Tip(!truck.IsUnlocked); break;
            case (Vehicle_Recommended, Truck { Id: 3 } truck) when IsFirstRun: FtueLevel7Tip(!truck.IsUnlocked); break;
        }
    }

    /// <summary>Whether this is the first run on the loaded stage.</summary>
    private static bool IsFirstRun => Game.Level is { StageInfo.Runs: 1 };
}
