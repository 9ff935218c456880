namespace BobbleRally;

/// <summary>Waiting times whose ends the service keeps, so that they are the same on all of the player's machines.</summary>
public static class TimerField
{
    // The new end of one.
    public const string k_timer = "timer";
    public const string k_time = "time";

    // The timers that there are.
    public const string k_gift = "Gift";
    public const string k_stuntTracker = "StuntTracker";
    public const string k_watch2Upgrade = "Watch2Upgrade";
    public const string k_rewardPopup = "RewardPopup";

    // When the player comes, their ends are told in these fields.
    public const string k_giftTime = "GiftTime";
    public const string k_stuntTrackerTime = "StuntTrackerTime";
    public const string k_watch2UpgradeTime = "W2EUpgradeCooldownTime";
    public const string k_rewardPopupTime = "RewardPopupTime";
}
