/*
 * Hands remote attributes to the managers and then reads the game's own into fields, which the
 * other parts of Game use for advertisements, friend codes and the first level. The bonus hangs on
 * them too: CheckBonus offers it, TakeBonus pays it out and saves that it is gone, and
 * ReadAttributes brings that saved mark back in a later run.
 */
using System.Globalization;

namespace BobbleRally;

// Remote attributes retune the game while it runs; what they don't name stays as it is.
public sealed partial class Game
{
    /// <summary>
    /// Names both the remote attribute and the saved number, and here both decide only about the
    /// bonus. Under another name, the mark of a bonus already taken would no longer be found.
    /// </summary>
    private const string k_storeEnabled = "StoreEnabled";

    // Local time, wherever the player is.
    private static readonly DateTime k_bonusEndDate = new(2016, 12, 23, 0, 0, 0, DateTimeKind.Unspecified);

    /// <summary>
    /// Both are true until ReadAttributes has run, so a bonus taken in an earlier run is known only
    /// after that.
    /// </summary>
    private bool m_xpromoEnabled = true, m_bonusEnabled = true;
    private bool m_isBonusTaken;

    public static bool IsXPromoEnabled => Get.m_xpromoEnabled;

    /// <summary>Offers the present of the first weeks to who has no premium currency. True when it did.</summary>
    public bool CheckBonus()
    {
        int bonus = m_isBonusTaken ? 0 : Data.Bonus;
        if (bonus == 0 || !m_bonusEnabled || Currency.GetBalance(Currency.k_premium) != 0) return false;
        if (World.Time.LocalNow.DateTime >= k_bonusEndDate) return false;
        // Nothing is paid yet: the currency comes when the dialog calls back, whatever answer it
        // passes.
        BraskCore.ShowSystemDialog(
            BraskCore.Localise("GIFT_TITLE"), BraskCore.LocaliseFormat("BONUS_MESSAGE", bonus), BraskCore.Localise("BUTTON_COLLECT"), null,
            _ => TakeBonus(bonus));
        return true;
    }

    /// <summary>What the makers should know when a player asks for help.</summary>
    public void OnUpdateSupportMetadata(IDictionary<string, object> metadata, ICollection<string> tags)
    {
        metadata["version"] = BraskCore.GetBundleVersion();
        // Exists comes first because Get could create the collector just for this question.
        if (AnalyticsCollector.Exists) metadata["playtime"] = AnalyticsCollector.Get.TotalGameTime / 3600;
        if (BraskSocial.Get.IsLoggedIn(BraskSocial.ESocialProvider.k_eFacebook))
        {
            tags.Add("facebook");
            if (BraskPlayerPrefs.GetInt(k_hasLoggedIntoFB, 0) == 1) tags.Add("hasusedfacebookbefore");
        }
        if (Player.IsChild) tags.Add("child");
    }

    private void ApplyLatestABTestData()
    {
        BraskCore.Log("Game: applying latest AB test data");
        Player.ApplyLatestABTestData();
        UpgradeLibrary.ApplyLatestABTestData();
        SetLibrary.ApplyLatestABTestData();
        MultiplayerManager?.ApplyLatestABTestData();
        DailyChallengeManager.ApplyLatestABTestData();
        AdsManager.ApplyLatestABTestData();
        ReadAttributes();
    }

    private void ReadAttributes()
    {
        // Falls back to true, not to the present value: once the attribute is gone, an earlier
        // false is forgotten. The numbers below keep what they had, so a 5 stays 5.
        m_xpromoEnabled = BraskAnalytics.GetABTestAttributeBool("XPromoEnabled", true);
        m_numSessionsBeforeFirstInterstitial = BraskAnalytics.GetABTestAttributeInt("SessionsBeforeFirstAd", m_numSessionsBeforeFirstInterstitial);
        m_numRacesBeforeFirstInterstitial = BraskAnalytics.GetABTestAttributeInt("RacesBeforeFirstAd", m_numRacesBeforeFirstInterstitial);
        m_numInterstitialsPerMessage = BraskAnalytics.GetABTestAttributeInt("AdsPerPurchaseMessage", m_numInterstitialsPerMessage);
        m_friendCodesEnabled = BraskAnalytics.GetABTestAttributeBool("EnableFriendCodes", m_friendCodesEnabled);
        m_useAltLevel1 = BraskAnalytics.GetABTestAttributeBool("UseAltLevel1", m_useAltLevel1);
        if (m_useAltLevel1) SwapToAltLevel1();
        // Either side can switch the bonus off: a saved 0 outweighs a remote true.
        m_bonusEnabled = BraskAnalytics.GetABTestAttributeBool(k_storeEnabled, true) && BraskPlayerPrefs.GetInt(k_storeEnabled, 1) == 1;
    }

    private void TakeBonus(int bonus)
    {
        // Not logged by Currency, since the next line logs the award itself.
        Currency.AddToBalance(new Currency.Amount(Currency.k_premium, bonus), logAnalytics: false, isPurchase: false);
        BraskAnalytics.Log("PremiumAward", new Dictionary<string, string> { ["Amount"] = bonus.ToString(CultureInfo.InvariantCulture) });
        (m_bonusEnabled, m_isBonusTaken) = (false, true);
        BraskPlayerPrefs.SetInt(k_storeEnabled, 0);
    }
}
