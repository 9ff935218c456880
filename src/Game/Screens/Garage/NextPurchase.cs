namespace BobbleRally;

/// <summary>The part that the keys lead to next, until the coins are spent or the player has enough new to try in a race.</summary>
internal sealed class NextPurchase
{
    private const int k_enoughNewParts = 3;

    /// <summary>Bought since the player came in.</summary>
    private int m_newParts;

    public void StartCounting() => m_newParts = 0;

    public void Count() => m_newParts++;

    /// <summary>What was recommended comes first, then the part that lags behind. None: it is time to race.</summary>
    /// <param name="isSaving">The next vehicle is about to be bought, and gets cheaper by more parts.</param>
    public UIUpgradeInfo? Find(UIUpgradeInfo[] rows, bool isSaving) => m_newParts >= k_enoughNewParts && !isSaving
        ? null
        : rows.Where(row => row.Button.IsUsable && (row.IsAffordable || row.UpgradeComp == Guide.Here.PartToBuy))
            .MinBy(row => (row.UpgradeComp != Guide.Here.PartToBuy, Guide.RankOf(row.UpgradeComp.Level)));
}
