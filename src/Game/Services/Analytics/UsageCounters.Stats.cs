namespace BobbleRally;

// Counters by name. With "bSave" a counter is written to the file at the end of the frame, otherwise whenever the file is written next.
public sealed partial class UsageCounters
{
    public const string k_complete = "Complete", k_lastTrackStarted = "LastTrackStarted", k_perRecordUpgrades = "PerRecordUpgrades";
    public const string k_totalNumberPrestiges = "TotalNumberPrestiges", k_stagesUnlocked = "StagesUnlocked", k_currencySpent = "CurrencySpent";
    public const string k_upsellViews = "UpsellViews", k_upsellShown = "UpsellShown_", k_upsellBought = "UpsellBought_";
    public const string k_userGender = "UserGender", k_userLocale = "UserLocale", k_softCurrencyEarnt = "SoftCurrencyEarnt";

    public int GetIntStat(string sStatKey, int nDefault) => m_stats.GetInt(sStatKey, nDefault);

    public string GetStringStat(string sStatKey, string sDefault) => m_stats.GetString(sStatKey, sDefault);

    public void SetIntStat(string sStatKey, int nValue, bool bSave)
    {
        m_stats.SetInt(sStatKey, nValue);
        m_hasNews |= bSave;
    }

    public void SetStringStat(string sStatKey, string sValue, bool bSave)
    {
        m_stats.SetString(sStatKey, sValue);
        m_hasNews |= bSave;
    }

    /// <summary>Returns the new count.</summary>
    public int IncrementIntStat(string sStatKey, int nInc, bool bSave)
    {
        int count = (int)Math.Min((long)GetIntStat(sStatKey, 0) + nInc, int.MaxValue);
        SetIntStat(sStatKey, count, bSave);
        return count;
    }

    /// <summary>Makes the player a newcomer again.</summary>
    public static void ClearStats()
    {
        if (!Exists) return;
        Get.m_stats.Clear();
        Get.TotalGameTime = 0;
        Get.Save(force: true);
    }
}
