namespace BobbleRally;

/// <summary>
/// What has happened in the game, for all that listens on the <see cref="EventRouter"/>: statistics, saved games, rewards, medals. The sender
/// doesn't know the listeners. In brackets: what comes with the event.
/// </summary>
[GameEventEnum]
public enum GameEventCode
{
    None = -1,
    PlayerLevel_XPChanged,
    PlayerLevel_LevelChanged,
    Level_Reset,
    Level_Quit,

    /// <summary>A developer wants the other first stage.</summary>
    Level_AlternateWanted,

    /// <summary>The press that begins the race. ("Gas" or "Brake")</summary>
    Race_PedalPressed,
    Race_Started,

    /// <summary>The race's clock has passed five seconds.</summary>
    Race_Settled,

    /// <summary>The race is decided, and the player sees it on the track before the results come.</summary>
    Race_Decided,

    /// <summary>The run is in the books. (the RunResult)</summary>
    Race_Saved,

    /// <summary>The track is made ready for another run. What this one has brought can still be read.</summary>
    Race_Cleared,

    /// <summary>The player has been told how it went, or has given it up for another try. (a CauseOfDeath)</summary>
    Race_Ended,

    /// <summary>The player goes on from the results.</summary>
    Race_ResultsLeft,

    /// <summary>The player has been told how a race of the day went. (a CauseOfDeath)</summary>
    Daily_RaceFinished,

    /// <summary>A new set of lives for the races of the day has been paid for.</summary>
    Daily_LivesBought,

    /// <summary>(a DailyPrizeClaim)</summary>
    Daily_PrizesClaimed,

    /// <summary>The player has gone to another online service. What the game knew from the last one doesn't hold there.</summary>
    Service_Changed,

    /// <summary>The online service has said how friends stand on a stage. (a LeaderboardRequest.Reply)</summary>
    Board_Arrived,

    /// <summary>A race of the current duel begins for the first time in this round, or once more.</summary>
    Duel_Started,
    Duel_Retried,

    /// <summary>The player is told how a run in a duel went that has reached the finish. (the stage)</summary>
    Duel_StageFinished,

    /// <summary>The player goes on from a run in a duel. (a DuelReport)</summary>
    Duel_RunEnded,

    /// <summary>A new player has a first opponent waiting, accepts the challenge, and opens that duel.</summary>
    Duel_ProposalReceived,
    Duel_ProposalAccepted,
    Duel_ProposalSelected,

    /// <summary>(a StageUnlock)</summary>
    Stage_Unlocked,

    /// <summary>(the set)</summary>
    Set_Unlocked,
    Duels_Unlocked,

    /// <summary>(a Payment)</summary>
    Currency_Spent,

    /// <summary>Premium currency as a present. (how much)</summary>
    Currency_Awarded,

    /// <summary>Something for real money. (an OfferNews)</summary>
    Offer_Shown,
    Offer_Bought,

    /// <summary>A new player sees a screen of the introduction. (its name)</summary>
    Tutorial_ScreenSeen,

    /// <summary>(a Tip)</summary>
    Tutorial_TipSeen,

    /// <summary>The player knew what a tip explains before it could be given. (a Tip)</summary>
    Tutorial_TipSkipped,

    /// <summary>(the year of birth, as a text)</summary>
    Onboarding_AgeTold,

    /// <summary>(the number of the face)</summary>
    Onboarding_FaceChosen,

    /// <summary>A new player has been asked to log in with the social network. (whether they did, a bool)</summary>
    Onboarding_NetworkAnswered,

    /// <summary>Gas and brake have changed sides, or are back. (bool)</summary>
    Options_ControlsInverted,

    /// <summary>Where the player goes first from there. (its name)</summary>
    HomeScreen_FirstAction,

    Gallery_Entered,

    /// <summary>The player has looked at a vehicle from near by. (the Truck)</summary>
    Gallery_VehicleViewed,

    /// <summary>The player may be put into a group that gets cheaper offers.</summary>
    SubDollar_Eligible,

    /// <summary>(the group)</summary>
    SubDollar_GroupChosen,
    StuntChest_Filled,

    /// <summary>(a StuntChestClaim)</summary>
    StuntChest_Claimed,

    /// <summary>A gift held a token, or might have: enough of them supercharge a vehicle.</summary>
    Gift_TokenWon,

    /// <summary>(a GiftCollected)</summary>
    Gift_Collected,

    /// <summary>The player has looked at a vehicle that they don't own. (the truck)</summary>
    Vehicle_Previewed,

    /// <summary>The player has asked how to get a vehicle. (the truck)</summary>
    Vehicle_HowToUnlock,

    /// <summary>The stage was made for a better vehicle than the player drives. (the better truck)</summary>
    Vehicle_Recommended,

    /// <summary>A vehicle has become the player's, or isn't any more. (the truck)</summary>
    Vehicle_OwnershipChanged,

    /// <summary>A vehicle is the player's for good. (a VehicleUnlock)</summary>
    Vehicle_Unlocked,

    /// <summary>A vehicle has been supercharged, or isn't any more. (the truck)</summary>
    Vehicle_Supercharged,

    /// <summary>(a PartUpgrade)</summary>
    Vehicle_PartUpgraded,

    /// <summary>(a PrestigeStep)</summary>
    Vehicle_PrestigeReached,

    /// <summary>The chest can be filled again, and is empty. (a StuntChestReset)</summary>
    StuntChest_Reset,

    /// <summary>The player has typed in a friend's code, and the service has answered.</summary>
    Friend_Added,

    /// <summary>The player has watched one to its end. (an AdvertReward)</summary>
    Advert_Watched,

    /// <summary>It came between two screens.</summary>
    Advert_InterstitialShown,

    /// <summary>The offer to watch one after many races is over. (whether it was taken, a bool)</summary>
    Advert_OfferEnded,

    /// <summary>The player wants to see which other game there is, or its page. (the Promotion)</summary>
    Promotion_Opened,
    Promotion_Clicked,
}
