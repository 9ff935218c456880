namespace BobbleRally;

/// <summary>After an upgrade, tells the player at the next start what has become better.</summary>
internal sealed class NewPart(Announcement news)
{
    public void Tell(Truck truck)
    {
        if (Array.Find(truck.UpgradeComponents, static part => part.IsUntried) is { } untried)
            news.Show(UIUpgradeInfo.TitleOf(untried.UpgradePart, untried.Level), UIUpgradeInfo.PromiseOf(untried.UpgradePart));
        foreach (var part in truck.UpgradeComponents) part.IsUntried = false;
    }
}
