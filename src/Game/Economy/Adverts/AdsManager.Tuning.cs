/*
 * Holds the limits that pace adverts and reward offers, and two values for rewards and videos. The
 * defaults hold until ApplyLatestABTestData replaces them with those of a test. The other two are
 * set by text, which arrives as a broadcast or straight through SetAttribute. The debug panel
 * changes some of the same fields, so whichever writes last wins.
 */
using System.Globalization;

namespace BobbleRally;

public sealed partial class AdsManager
{
    private int m_numSessionsBeforeFirstInterstitial = 2, m_numRacesBeforeFirstInterstitial = 2;
    private int m_numRacesBetweenRewardPopups = 20, m_rewardPopupsPerTime = 3;
    /// <summary>
    /// Also the longest time that a running day may have left: cut to 3600 while 7200 seconds
    /// remain, it makes that day count as over.
    /// </summary>
    private int m_rewardTimeBeforeRefresh = 24 * 60 * 60;      // seconds
    private bool m_rewardPopupEnabled = true;

    /// <summary>For developers: new players get adverts, too.</summary>
    public bool ForceShowAds { get; private set; }

    /// <summary>Enough sessions and races for the first one between two screens.</summary>
    public bool HasPlayerSettledIn => ForceShowAds
        || UsageCounters.Get.NumSessions >= m_numSessionsBeforeFirstInterstitial && Game.NumRacesThisSession >= m_numRacesBeforeFirstInterstitial;

    /// <summary>Offers also come to players who have bought something.</summary>
    public bool IsRewardPopupEnabledForSpenders { get; private set; } = true;

    public int UpgradeVideoSkipSeconds { get; private set; }

    public int MaxRewardCurrency { get; private set; }

    /// <summary>
    /// A number missing from the test keeps its present value, but the two switches fall back to
    /// on, even if they were off before. Numbers are taken without a check of their range;
    /// NumRewardPopupsDue, for one, guards its own division against 0.
    /// </summary>
    public void ApplyLatestABTestData()
    {
        m_numSessionsBeforeFirstInterstitial = BraskAnalytics.GetABTestAttributeInt("SessionsBeforeFirstAd", m_numSessionsBeforeFirstInterstitial);
        m_numRacesBeforeFirstInterstitial = BraskAnalytics.GetABTestAttributeInt("RacesBeforeFirstAd", m_numRacesBeforeFirstInterstitial);
        InterstitialsPerMessage = BraskAnalytics.GetABTestAttributeInt("AdsPerPurchaseMessage", InterstitialsPerMessage);
        m_rewardPopupEnabled = BraskAnalytics.GetABTestAttributeBool("RewardPopupEnabled", true);
        IsRewardPopupEnabledForSpenders = BraskAnalytics.GetABTestAttributeBool("RewardPopupEnabledSpenders", true);
        m_numRacesBetweenRewardPopups = BraskAnalytics.GetABTestAttributeInt("RacesBetweenTimedPopups", m_numRacesBetweenRewardPopups);
        m_rewardPopupsPerTime = BraskAnalytics.GetABTestAttributeInt("RewardPopupsPerTime", m_rewardPopupsPerTime);
        m_rewardTimeBeforeRefresh = BraskAnalytics.GetABTestAttributeInt("RewardPopupsTimeBeforeRefresh", m_rewardTimeBeforeRefresh);
    }

    void IBroadcastListener.OnBroadcast(string message, object? parameter)
    {
        // The message is the method's name, so renaming SetAttribute changes what senders have to
        // send.
        if (message == nameof(SetAttribute) && parameter is string text) SetAttribute(text);
    }

    /// <summary>"MaxCurrency.40"</summary>
    public void SetAttribute(string text)
    {
        // Only the first dot splits: "MaxCurrency.4.5" gives the value "4.5", which is logged as
        // no whole number and changes nothing. Text without a dot is dropped silently, as is an
        // unknown name with a good number.
        if (text.Split('.', 2) is not [var name, var value]) return;
        if (!int.TryParse(value, CultureInfo.InvariantCulture, out int number)) BraskCore.LogError($"Error parsing int for {name} from {value}");
        else if (name == "MaxCurrency") MaxRewardCurrency = number;
        else if (name == "UpgradeVideoSkipSeconds") UpgradeVideoSkipSeconds = number;
    }
}
