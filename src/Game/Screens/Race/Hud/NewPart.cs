using Engine;

namespace BobbleRally;

/// <summary>When the vehicle drives off with a part that has got better, it is said what there is to feel.</summary>
internal sealed class NewPart(Announcement news)
{
    public void Tell(Truck truck)
    {
        if (Array.Find(truck.UpgradeComponents, static part => part.IsUntried) is { } untried)
            news.Show(UIUpgradeInfo.TitleOf(untried.UpgradePart, untried.Level), UIUpgradeInfo.PromiseOf(untried.UpgradePart));
        foreach (var part in truck.UpgradeComponents) part.IsUntried = false;
    }
}
