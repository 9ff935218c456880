/*
 * Shows a column of rows, one for each entry of GarageRows.Parts, with the part's icon, its name
 * and a bar. Build lays out the rows and keeps the bars, and Show then sets their values from the
 * upgrade components of a truck. AddTo does both inside a popup, after making its window 70
 * taller.
 */
using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>How good each part of a vehicle is, among all vehicles.</summary>
internal sealed class VehicleValues : Component
{
    private const float k_row = 45;

    private Bar[] m_bars = [];

    public static VehicleValues Build(float width, TextStyle names)
    {
        var values = Interface.New<Box>("Parts").Size(width, GarageRows.Parts.Length * k_row).Owner.Add<VehicleValues>();
        // The bars keep the order of GarageRows.Parts, but Show picks them by the number of
        // UpgradePart, so these two orders and that of k_upgradeNames must agree.
        values.m_bars = [.. GarageRows.Parts.Select((part, i) =>
        {
            float y = i * k_row;
            Kit.Icon(part.Icon).In(values).At(Corner.TopLeft, 0, y, 40, 40);
            Kit.Title(UIUpgradeInfo.k_upgradeNames[i], Styles.SmallTitle, names, "Part").In(values).At(Corner.TopLeft, 48, y + 4, 160, 30).Align = Align.Start;
            return Kit.Bar("Value", part.Fill).In(values).At(Corner.TopLeft, 216, y + 11, width - 216, 18);
        })];
        return values;
    }

    /// <summary>Puts them between the vehicle's praise and the answers of a popup.</summary>
    public static void AddTo(UIConfirmationPopup popup, Truck truck)
    {
        const float Room = 190, Taller = 70;
        var frame = popup.Frame!;
        frame.Window.Box.SizeDelta += new Vector2(0, Taller);
        frame.Content.Owner.Require<Paper>().Lift(Room);
        Build(frame.Room - 90, Styles.Dark).In(frame.Content).At(Corner.Bottom, 0, ScreenBuilding.Foot + 4, frame.Room - 90, Room - 10).Show(truck);
        popup.LocaliseTextComponents();
        popup.BodyText!.Text = truck.LocalisedPraise;
    }

    public void Show(Truck truck)
    {
        foreach (var part in truck.UpgradeComponents) m_bars[(int)part.UpgradePart].Value = UpgradeBar.ValueAt(truck, part, part.Level);
    }
}
