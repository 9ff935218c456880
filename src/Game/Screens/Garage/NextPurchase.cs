namespace BobbleRally;

/// <summary>The part that the keys lead to next, until the coins are spent or the player has enough new to try in a race.</summary>
internal sealed class NextPurchase
{
    private const int k_enoughNewParts = 3;

    /// <summary>Up to this one, each level is felt in a race.</summary>
    private const int k_largeLevels = 4;

    /// <summary>Bought since the player came in.</summary>
    private int m_newParts;

    public void StartCounting() => m_newParts = 0;

    public void Count() => m_newParts++;

    /// <summary>
    /// What was recommended comes first, then the part that lags behind: a new motor alone throws the vehicle further than its springs can land it. The
    /// last levels are too small for that, so each part gets its next look first. None: it is time to race.
    /// </summary>
    public UIUpgradeInfo? Find(UIUpgradeInfo[] rows) => m_newParts >= k_enoughNewParts
        ? null
        : rows.Where(row => row.Button.IsUsable && (row.IsAffordable || row.UpgradeComp == Guide.Here.PartToBuy))
            .MinBy(row => (row.UpgradeComp != Guide.Here.PartToBuy, Rank(row.UpgradeComp.Level)));

    private static int Rank(int level) => level > k_largeLevels && Growth.NextStep(level) == level + 1 ? level - 2 : level;
}
