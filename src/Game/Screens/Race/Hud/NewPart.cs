using Engine;

namespace BobbleRally;

/// <summary>When the vehicle drives off with a part that has got better, it is said what there is to feel. Of several, the last one.</summary>
internal sealed class NewPart(Announcement news)
{
    private PartUpgrade? m_part;

    public void Remember(PartUpgrade part) => m_part = part;

    public void Tell()
    {
        if (m_part is { } part && Game.Player.Truck?.Name == part.Vehicle) news.Show(UIUpgradeInfo.TitleOf(part.Part, part.Level), UIUpgradeInfo.PromiseOf(part.Part));
        m_part = null;
    }
}
