using System.Globalization;
using Engine;

namespace BobbleRally;

/// <summary>
/// A name in a colour that tells the vehicle's state: yellow if it is selected, white if the player owns it, blue if it
/// can be had now, and dark if it comes later.
/// </summary>
public sealed class NamePlate : Component
{
    public const float Width = 232, Height = 42;

    public enum Kind { Driven, Owned, ForSale, Later }

    private static readonly PanelStyle
        s_driven = Styles.Yellow with { Radius = 19, Lip = 3, Border = 3, Edge = 0xffffff, Drop = 4, Blur = 8 },
        s_owned = Styles.Row with { Radius = 19, Lip = 3, Border = 3, Edge = 0xc7d3ea },
        s_forSale = Styles.Card with { Radius = 19, Border = 3 },
        s_later = Styles.Locked with { Radius = 19, Border = 3 };

    public Label Number { get; internal set; } = null!;
    public Label Name { get; internal set; } = null!;

    internal Picture Padlock { get; set; } = null!;
    internal Strokes Tick { get; set; } = null!;

    public void Show(int number, string name, Kind kind)
    {
        Number.Text = number.ToString(CultureInfo.InvariantCulture);
        Name.Text = name;
        Owner.Require<ButtonLook>().Style = kind switch { Kind.Driven => s_driven, Kind.Owned => s_owned, Kind.ForSale => s_forSale, _ => s_later };
        Number.Style = Name.Style = kind switch { Kind.Owned => Styles.Dark, Kind.Later => Styles.LightQuiet, _ => Styles.Display };
        bool isOwned = kind is Kind.Driven or Kind.Owned;
        Tick.Owner.SetActive(isOwned);
        Padlock.Owner.SetActive(!isOwned);
        Tick.Tint = kind == Kind.Driven ? Color.White : Color.Rgb(0x3fae2c);
    }
}
