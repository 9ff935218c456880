using Engine;

namespace BobbleRally;

/// <summary>Who it is, in large, beside a row of the board that is held down.</summary>
public sealed class LeaderboardCard : Component
{
    private const float k_width = 400, k_height = 112, k_gap = 6;

    private Picture m_face = null!, m_vehicle = null!;
    private Label m_name = null!, m_vehicleName = null!;

    internal static LeaderboardCard Build()
    {
        var card = Kit.Panel("Card", Styles.Card).At(Corner.Top, 0, 0, k_width, k_height).Owner.Add<LeaderboardCard>();
        card.m_face = Kit.Icon("rabbit", "Face").In(card).At(Corner.Left, 14, 0, 84, 84);
        card.m_name = Kit.Title("", 32, name: "Name").In(card).At(Corner.TopLeft, 110, 18, 170, 40);
        card.m_vehicleName = Kit.Text("", 20, name: "Vehicle name").In(card).At(Corner.TopLeft, 110, 62, 170, 26);
        card.m_vehicle = Kit.Icon("car", "Vehicle").In(card).At(Corner.Right, 10, 0, 104, 104);
        (card.m_name.Align, card.m_vehicleName.Align) = (Align.Start, Align.Start);
        card.Owner.Require<Panel>().IsHitTarget = false;
        card.Switch(false);
        return card;
    }

    /// <summary>Above the row, or below the first one.</summary>
    public void Show(UILeaderboardEntry row)
    {
        (m_face.Sprite, m_name.Text) = (row.m_avatarImage.Sprite, row.m_avatarName.Text);
        (m_vehicle.Sprite, m_vehicleName.Text) = (row.m_vehicleImage.Sprite, row.Entry?.Item?.LocalisedName ?? "");
        var (own, theirs) = (Owner.Require<Box>(), row.Owner.Require<Box>());
        float middle = (theirs.Size.Y + k_height) / 2 + k_gap;
        own.AnchoredPosition = theirs.AnchoredPosition with { Y = theirs.AnchoredPosition.Y + (theirs.AnchoredPosition.Y + middle > 0 ? -middle : middle) };
        this.Appear();
    }
}
