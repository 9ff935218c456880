using System.Collections;

namespace BobbleRally;

// Remote attributes retune the game while it runs; what they don't name stays as it is.
public sealed partial class GameRoot
{
    /// <summary>What the makers should know when a player asks for help.</summary>
    public static void OnUpdateSupportMetadata(IDictionary<string, object> metadata, ICollection<string> tags)
    {
        metadata["version"] = BraskCore.GetBundleVersion();
        metadata["service"] = Game.ServerVersion;
        metadata["playtime"] = UsageCounters.Get.TotalGameTime / 3600;
        if (BraskSocial.Get.IsLoggedIn(BraskSocial.ESocialProvider.k_eFacebook))
        {
            tags.Add("facebook");
            if (BraskPlayerPrefs.GetInt(Game.k_hasLoggedIntoFB, 0) == 1) tags.Add("hasusedfacebookbefore");
        }
        if (Game.Player.IsChild) tags.Add("child");
    }

    /// <summary>
    /// The service says when a waiting time ends. The game takes it over, and doesn't send it back. A stranger's service can't make the player wait.
    /// </summary>
    private static void OnTimerReceived(ServerTrackedTimerManager.TimerType timer, DateTimeOffset end)
    {
        if (ServiceMove.Place != null) return;
        if (timer == ServerTrackedTimerManager.TimerType.Gift) Game.Player.GiftManager.TakeTimer(end);
        if (timer == ServerTrackedTimerManager.TimerType.StuntTracker) Game.Player.StuntTracker.UnlockTime = Later(Game.Player.StuntTracker.UnlockTime, end);
        if (timer == ServerTrackedTimerManager.TimerType.Watch2Upgrade) Game.Player.W2UpgradeCooldownTime = Later(Game.Player.W2UpgradeCooldownTime, end);
        if (timer == ServerTrackedTimerManager.TimerType.RewardPopup) Game.AdsManager.RewardPopupTimer = Later(Game.AdsManager.RewardPopupTimer, end);
    }

    // The later one counts: the service may not have heard of it, because the game ended or the line broke just then.
    private static DateTimeOffset Later(DateTimeOffset? here, DateTimeOffset service) => here > service ? here.Value : service;

    private void ApplyLatestABTestData()
    {
        BraskCore.Log("Game: applying latest AB test data");
        Game.Player.ApplyLatestABTestData();
        Game.UpgradeLibrary.ApplyLatestABTestData();
        Game.SetLibrary.ApplyLatestABTestData();
        Game.MultiplayerManager.ApplyLatestABTestData();
        Game.DailyChallengeManager.ApplyLatestABTestData();
        Game.AdsManager.ApplyLatestABTestData();
        m_useAltLevel1 = BraskAnalytics.GetABTestAttributeBool("UseAltLevel1", m_useAltLevel1);
        if (m_useAltLevel1) SwapToAltLevel1();
        Run(TuneVehicleAfterRace());
    }

    private static IEnumerator TuneVehicleAfterRace()
    {
        while (Game.Level is { IsInRace: true }) yield return null;
        Game.Player.Truck?.ApplyUpgrades();
    }
}
