namespace BobbleRally;

// A group of players gets cheaper offers. A new player who hasn't bought anything becomes eligible after some days, and remote
// attributes then decide on the group.
public sealed partial class Player
{
    private const string k_eligibilityKey = "SDEligibility", k_storedExperienceKey = "StoredSubDollarExperience";

    private bool m_allowSubDollarExperience, m_firedEligibilityEvent;
    private float m_subDollarEligibilityTime = 3;

    private enum SubDollarEligibility { None = -1, NotEligible, Pending, Eligible }

    /// <summary>The group for as long as the game runs; the first that is heard of.</summary>
    public string SubDollarExperience { get; private set; } = "";

    public bool HasSubDollarExperience => m_allowSubDollarExperience && SubDollarExperience switch
    {
        "SD4EVAR" => true,
        "SDONCE" => !Game.Currency.IsPayingCustomer,
        _ => false,
    };

    private static SubDollarEligibility Eligibility
    {
        get => (SubDollarEligibility)BraskPlayerPrefs.GetInt(k_eligibilityKey, -1);
        set => BraskPlayerPrefs.SetInt(k_eligibilityKey, (int)value);
    }

    public void CheckSubDollarEligibility()
    {
        var usage = UsageCounters.Get;
        if (HasSubDollarExperience || m_firedEligibilityEvent)
        {
            Eligibility = SubDollarEligibility.Eligible;
            return;
        }
        if (Eligibility == SubDollarEligibility.None)
            Eligibility = usage.NumSessions >= 2 ? SubDollarEligibility.NotEligible : SubDollarEligibility.Pending;
        if (Eligibility == SubDollarEligibility.Eligible) TellOfEligibility();
        if (Eligibility != SubDollarEligibility.Pending) return;
        if (usage.NumPurchasesStarted >= 1 || Game.Currency.IsPayingCustomer || usage.NumStoreViews >= 2)
            Eligibility = SubDollarEligibility.NotEligible;
        else if (usage.DaysSinceFirstBoot >= m_subDollarEligibilityTime)
        {
            Eligibility = SubDollarEligibility.Eligible;
            TellOfEligibility();
        }
    }

    protected override void OnBackground()
    {
        if (!World.IsInBackground) CheckSubDollarEligibility();
    }

    // Once in a run.
    private void TellOfEligibility()
    {
        m_firedEligibilityEvent = true;
        EventRouter.Global.RouteEvent(GameEventCode.SubDollar_Eligible);
    }

    private void ApplySubDollarAttributes()
    {
        m_allowSubDollarExperience = BraskAnalytics.GetABTestAttributeBool("AllowSubDollarExp", false);
        m_subDollarEligibilityTime = BraskAnalytics.GetABTestAttributeFloat("SubDollarEligibilityTime", 3);
        if (SubDollarExperience == "") SubDollarExperience = BraskAnalytics.GetABTestAttributeString("SubDollarExp", "");
        if (SubDollarExperience != "" && BraskPlayerPrefs.GetString(k_storedExperienceKey, "") == "")
        {
            BraskPlayerPrefs.SetString(k_storedExperienceKey, SubDollarExperience);
            EventRouter.Global.RouteEvent(GameEventCode.SubDollar_GroupChosen, SubDollarExperience);
        }
        CheckSubDollarEligibility();
    }
}
