using Engine;

namespace BobbleRally;

public static partial class Kit
{
    /// <summary>A vehicle's number and name, and whether the player owns it. Pressing the toy above it presses this button, too.</summary>
    public static NamePlate NamePlate(string name)
    {
        var button = Pushable<Button>(name, Styles.Row).Size(BobbleRally.NamePlate.Width, BobbleRally.NamePlate.Height);
        var plate = button.Owner.Add<NamePlate>();
        var face = button.Owner.Require<ButtonLook>().Face;
        plate.Number = Title("", Styles.SmallTitle, name: "Number").In(face).At(Corner.Left, 8, 1, 30, 26);
        plate.Name = Title("", Styles.SmallTitle, name: "Name").In(face).At(Corner.Middle, 0, 1, 152, 30);
        plate.Padlock = Icon("lock", "Padlock").In(face).At(Corner.Right, 8, 1, 30, 30);
        plate.Tick = Sign(Engine.Sign.Tick, Color.Rgb(0x3fae2c)).In(face).At(Corner.Right, 10, 1, 26, 26);
        var toy = Interface.New<Picture>("Toy").In(button).At(Corner.Bottom, 0, BobbleRally.NamePlate.Height, 232, 150);
        toy.Tint = Color.Clear;
        return plate;
    }

    /// <summary>A world's name in its colour, with its picture at the left end and a note at the right.</summary>
    public static WorldSign WorldSign(string name)
    {
        var pill = Panel(name, Styles.Glass with { Radius = 22, Border = 3, Edge = Styles.Cream, Alpha = 1 });
        pill.IsHitTarget = false;
        var sign = pill.Owner.Add<WorldSign>();
        Wrap(pill, 14, 14);
        sign.Icon = Icon("tree", "Picture").Size(46, 46);
        sign.Name = Fitting(Styles.SmallTitle, "World");
        sign.Star = Icon("star", "Star").Size(30, 30);
        sign.Note = Fitting(Styles.SmallTitle, "Note");
        return sign.With(sign.Icon, sign.Name, sign.Star, sign.Note);
    }

    private static Label Fitting(float size, string name)
    {
        var label = Title("", size, Styles.Display, name).Size(0, size * 1.2f);
        label.FitsText = true;
        return label;
    }
}
