/*
 * Builds one hidden card and moves it above whichever leaderboard row it is asked to show. Build
 * lays out the pictures and labels once and leaves the texts empty. Show then copies rank, name
 * and face from the row and the vehicle from its entry, and VehicleBest must be set before that,
 * as Show reads it only once per call.
 */
using Engine;

namespace BobbleRally;

/// <summary>A larger card with details about a player on the leaderboard, shown while the player presses that row.</summary>
public sealed class LeaderboardCard : Component
{
    private const float k_width = 348, k_height = 112, k_gap = 8;

    private Picture m_face = null!, m_vehicle = null!;
    private Label m_name = null!, m_vehicleName = null!, m_best = null!;

    /// <summary>The player's best result in the vehicle that was driven.</summary>
    internal string VehicleBest { get; set; } = "";

    internal static LeaderboardCard Build()
    {
        var card = Kit.Panel("Held row", Styles.Card).At(Corner.Top, 0, 0, k_width, k_height).Owner.Add<LeaderboardCard>();
        card.m_face = Kit.Icon("face-mascot", "Face").In(card).At(Corner.Left, 12, 0, 72, 72);
        card.m_name = Kit.Title("", 28, name: "Name").In(card).At(Corner.TopLeft, 92, 10, 158, 34);
        card.m_vehicleName = Kit.Text("", name: "Vehicle name").In(card).At(Corner.TopLeft, 92, 46, 158, 24);
        card.m_best = Kit.Text("", Styles.SmallSize, Styles.LightQuiet, "Best").In(card).At(Corner.TopLeft, 92, 73, 158, 24);
        card.m_vehicle = Kit.Icon("car", "Vehicle").In(card).At(Corner.Right, 8, 0, 88, 88);
        foreach (var label in (ReadOnlySpan<Label>)[card.m_name, card.m_vehicleName, card.m_best])
        {
            label.Align = Align.Start;
            label.Wraps = false;
        }
        // The card must not catch the pointer, or it could disturb the press on the row that it
        // belongs to.
        card.Owner.Require<Panel>().IsHitTarget = false;
        card.Switch(false);
        return card;
    }

    /// <summary>Shows the card above the row.</summary>
    public void Show(UILeaderboardEntry row)
    {
        var vehicle = row.Entry?.Item;
        m_face.Sprite = row.m_row.Face.Sprite;
        m_name.Text = $"{row.RankText} {row.m_row.Name.Text}";
        m_vehicle.Sprite = vehicle?.Picture;
        m_vehicleName.Text = vehicle?.LocalisedName ?? "";
        // Runs after the sprite is set, so a row without an entry or a vehicle picture hides this
        // object.
        m_vehicle.Owner.SetActive(m_vehicle.Sprite != null);
        m_best.Text = row.IsPlayer ? VehicleBest : "";
        var own = Owner.Require<Box>();
        var theirs = row.Owner.Require<Box>();
        // Half of both heights plus the gap: a row 60 high adds (60 + 112) / 2 + 8 = 94. The row's
        // Y counts from its parent, which must exist, so the parent's Y is added.
        float height = theirs.Parent!.AnchoredPosition.Y + theirs.AnchoredPosition.Y + (theirs.Size.Y + k_height) / 2 + k_gap;
        own.AnchoredPosition = theirs.AnchoredPosition with { Y = height };
        this.Appear();
    }
}
