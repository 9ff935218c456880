/*
 * Moves a saved standing from none through pending to eligible or not eligible, and tells from it
 * who may join the cheaper offers. CheckSubDollarEligibility advances it whenever remote
 * attributes are applied and whenever the game returns from the background. Becoming eligible only
 * raises an event; the group itself arrives as a remote attribute, which ApplySubDollarAttributes
 * reads before it checks the standing.
 */
namespace BobbleRally;

// A group of players gets cheaper offers. A new player who hasn't bought anything becomes eligible after some days, and remote
// attributes then decide on the group.
public sealed partial class Player
{
    private const string k_eligibilityKey = "SDEligibility", k_storedExperienceKey = "StoredSubDollarExperience";

    private bool m_allowSubDollarExperience, m_firedEligibilityEvent;
    private float m_subDollarEligibilityTime = 3;

    /// <summary>
    /// Saved as numbers, from -1 to 2, so renumbering them would change what existing saves mean.
    /// </summary>
    private enum SubDollarEligibility { None = -1, NotEligible, Pending, Eligible }

    /// <summary>The group for as long as the game runs; the first that is heard of.</summary>
    public string SubDollarExperience { get; private set; } = "";

    /// <summary>
    /// Worked out at each read: the remote switch must be on, and SDONCE ends as soon as the player
    /// counts as paying, even in the middle of a run.
    /// </summary>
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
        // Being in a group outranks the saved standing, so even NotEligible is overwritten here.
        // Returning early also keeps the event from going out twice in a run.
        if (HasSubDollarExperience || m_firedEligibilityEvent)
        {
            Decide(SubDollarEligibility.Eligible,
                "Player is already in a sub dollar experience or has sent an eligibility request to get a sub dollar experience next session.");
            return;
        }
        // Eligible since an earlier run, but still without a group: the event is sent again, once
        // in this run.
        if (Eligibility == SubDollarEligibility.Eligible)
        {
            Decide(Eligibility, "Eligible for sub dollar but not in an experience this session so attempting to send the custom cohort event again.");
            TellOfEligibility();
        }
        // Both tests read the saved standing afresh, so a new player who becomes pending in the
        // first is examined by the second in the same call.
        if (Eligibility == SubDollarEligibility.None) LookAtNewPlayer(UsageCounters.Get);
        if (Eligibility == SubDollarEligibility.Pending) LookAtPending(UsageCounters.Get);
    }

    private static void LookAtNewPlayer(UsageCounters usage)
    {
        // Whoever has no standing by the second session isn't new, and is ruled out.
        if (usage.NumSessions >= 2)
            Decide(SubDollarEligibility.NotEligible, "Number of sessions greater than 1 so not eligible for the sub dollar experience.");
        else Decide(SubDollarEligibility.Pending, "New player pending sub dollar experience eligibility.");
    }

    private void LookAtPending(UsageCounters usage)
    {
        // The first match decides which reason is logged. When none matches, the player stays
        // pending: with the default of 3 days, 2 days change nothing and 3 are enough.
        if (usage.NumPurchasesStarted >= 1)
            Decide(SubDollarEligibility.NotEligible, "Player has attempted to start a purchase so is no longer eligible for a sub dollar experience.");
        else if (Game.Currency.IsPayingCustomer)
            Decide(SubDollarEligibility.NotEligible, "Player has made purchases so is no longer eligible for a sub dollar experience.");
        else if (usage.NumStoreViews >= 2)
            Decide(SubDollarEligibility.NotEligible, "Player has viewed the store more than once so is no longer eligible for a sub dollar experience.");
        else if (usage.DaysSinceFirstBoot >= m_subDollarEligibilityTime)
        {
            Decide(SubDollarEligibility.Eligible,
                "Player has met the eligibility criteria for the sub dollar experience, attempting to send the custom cohort event.");
            TellOfEligibility();
        }
    }

    private static void Decide(SubDollarEligibility eligibility, string reason)
    {
        BraskCore.Log("[Player] - " + reason);
        Eligibility = eligibility;
    }

    protected override void OnBackground()
    {
        if (!World.IsInBackground) CheckSubDollarEligibility();
    }

    // Once in a run.
    private void TellOfEligibility()
    {
        // Set before the event, so that a listener that leads back to the check finds it done.
        m_firedEligibilityEvent = true;
        EventRouter.Global.RouteEvent(GameEventCode.SubDollar_Eligible);
    }

    private void ApplySubDollarAttributes()
    {
        m_allowSubDollarExperience = BraskAnalytics.GetABTestAttributeBool("AllowSubDollarExp", false);
        m_subDollarEligibilityTime = BraskAnalytics.GetABTestAttributeFloat("SubDollarEligibilityTime", 3);
        if (SubDollarExperience == "") SubDollarExperience = BraskAnalytics.GetABTestAttributeString("SubDollarExp", "");
        // The saved group makes the event go out once for a saved game, not once a run. A
        // different group in a later run doesn't replace it.
        if (SubDollarExperience != "" && BraskPlayerPrefs.GetString(k_storedExperienceKey, "") == "")
        {
            BraskPlayerPrefs.SetString(k_storedExperienceKey, SubDollarExperience);
            EventRouter.Global.RouteEvent(GameEventCode.SubDollar_GroupChosen, SubDollarExperience);
        }
        // Last, because the check depends on the switch, the days and the group read above.
        CheckSubDollarEligibility();
    }
}
