using System.Globalization;
using Engine;

namespace BobbleRally;

public static partial class Kit
{
    public static readonly PanelStyle
        YellowFill = new(0xffe05a, 0xff9d1e, 0xffc23c, 11, Border: 0, Gloss: 0.7f, Drop: 0, Blur: 0, Shadow: 0),
        GreenFill = YellowFill with { Top = 0xa8f05a, Bottom = 0x3fb02c, Edge = 0x7fd040, Gloss = 0.8f },
        BlueFill = YellowFill with { Top = 0x7fe0ff, Bottom = 0x2b8df0, Edge = 0x58b8ff, Gloss = 0.8f },
        RedFill = YellowFill with { Top = 0xff8a62, Bottom = 0xe03a34, Edge = 0xff5a40, Gloss = 0.8f };

    /// <summary>Such as "12,480", in the player's language.</summary>
    public static string Number(int value) => value.ToString("N0", Localisation.Here.Culture);

    /// <summary>The icon is larger than the counter and hangs over its left end.</summary>
    public static Counter Counter(string name, string icon, float height = 44)
    {
        var counter = Panel(name, Styles.Glass with { Radius = height / 2 }).Owner.Add<Counter>();
        float room = height * 1.12f;
        counter.Label = Title("", height * 0.66f, Styles.Display, "Value").In(counter).Fill();
        counter.Label.Align = Align.End;
        counter.Label.Box.SizeDelta = new(-room - height * 0.42f, 0);
        counter.Label.Box.AnchoredPosition = new((room - height * 0.42f) / 2, 0);
        counter.Icon = Icon(icon).In(counter).At(Corner.Left, height * -0.13f, 0, height * 1.22f, height * 1.22f);
        return counter;
    }

    /// <summary>A counter for one vehicle's coins.</summary>
    public static Counter CoinCounter(string name, out CoinIcon icon, float height = 46)
    {
        var counter = Counter(name, "coin", height);
        icon = counter.Coin = CoinIcon.Build("Coin", height * 1.08f).In(counter.Icon).At(Corner.Middle, 0, 0, height * 1.08f, height * 1.08f);
        counter.Icon.Sprite = null;
        counter.Icon.Tint = Color.Clear;
        return counter;
    }

    /// <summary>A counter with a plus, which is a button for buying more.</summary>
    public static Counter Purse(string name, string icon, out Button plus, float height = 46)
    {
        var counter = Counter(name, icon, height);
        plus = IconButton("Plus", Styles.Green with { Radius = 13, Lip = 3, Shadow = 0 }, Engine.Sign.Plus, 26)
            .In(counter).At(Corner.Right, 3, 0, height - 6, height - 6);
        counter.AddPlus(plus, height * 0.64f);
        return counter;
    }

    public static Bar Bar(string name, PanelStyle fill)
    {
        var bar = Panel(name, Styles.Groove).Owner.Add<Bar>();
        bar.Fill = GrowingFill("Fill", fill).In(bar).Fill();
        return bar;
    }

    // The fill is positioned by its left end. Otherwise, that end would shift in the pictures drawn between two frames.
    private static Panel GrowingFill(string name, PanelStyle style)
    {
        var fill = Panel(name, style);
        fill.Box.Pivot = new(0, 0.5f);
        return fill;
    }

    public static StarRow Stars(string name, float size = 46)
    {
        var row = Interface.New<Box>(name).Owner.Add<StarRow>();
        for (int i = 0; i < StarRow.Count; i++)
        {
            float side = i == 1 ? size * 1.14f : size;
            var star = Icon("star", "Star").In(row).At(Corner.Middle, (i - 1) * size * 1.05f, i == 1 ? size * 0.1f : 0, side, side);
            star.Tint = StarRow.Missing;
        }
        return row;
    }

    /// <summary>A row of a stage's leaderboard. Rows are <see cref="BobbleRally.BoardRow.Pitch"/> apart.</summary>
    public static BoardRow BoardRow(string name)
    {
        var row = Interface.New<Box>(name).Size(BobbleRally.BoardRow.Width, BobbleRally.BoardRow.Height).Owner.Add<BoardRow>();
        row.Plate = Panel("Plate", Styles.Card).In(row);
        row.Place = Title("", Styles.SmallTitle, Styles.Light, "Place").In(row).At(Corner.Left, 8, 0, 26, 28);
        row.Face = Icon("ghost", "Face").In(row).At(Corner.Left, 40, 0, 34, 34);
        row.Name = Title("", Styles.SmallTitle, Styles.Light, "Name").In(row).At(Corner.Left, 84, 0, 118, 28);
        row.Name.Align = Align.Start;
        row.Result = Title("", Styles.SmallTitle, Styles.Light, "Result").In(row).At(Corner.Right, 50, 0, 80, 28);
        row.Result.Align = Align.End;
        row.Star = Icon("star", "Star").In(row).At(Corner.Right, 10, 0, 30, 30);
        row.Rise = Sign(Engine.Sign.Up, Color.Rgb(0x3fae2c)).In(row).At(Corner.Right, 8, 0, 34, 34);
        row.IsOwn = false;
        return row;
    }

    /// <summary>A number that hangs over a corner of its parent, for things that wait for the player.</summary>
    public static Badge Badge(int count, string name = "Badge")
    {
        var badge = Panel(name, Styles.BadgeRed).Owner.Add<Badge>();
        badge.Label = Title("", Styles.SmallTitle, Styles.Light, "Count").In(badge).Fill(4);
        badge.Count = count;
        return badge.At(Corner.TopRight, -8, -8, 34, 34);
    }

    /// <summary>Such as "1:07.4". Times are rounded down, so 59.96 seconds aren't a minute yet.</summary>
    public static string Time(double seconds) =>
        string.Create(Localisation.Here.Culture, $"{(int)Whole(seconds, 10) / 60}:{Whole(seconds, 10) % 60:00.0}");

    /// <summary>Such as "1:07.42".</summary>
    public static string ExactTime(double seconds) =>
        string.Create(Localisation.Here.Culture, $"{(int)Whole(seconds, 100) / 60}:{Whole(seconds, 100) % 60:00.00}");

    /// <summary>Such as "420 m", in the player's language.</summary>
    public static string Distance(int metres) => Plain(metres) + BraskCore.Localise("UNIT_METRES");

    /// <summary>Only digits, without separators.</summary>
    public static string Plain(int number) => number.ToString(CultureInfo.InvariantCulture);

    // Times are stored in single precision and may be slightly too small, so a little is added before rounding down.
    private static double Whole(double seconds, int parts) => Math.Floor(seconds * parts + 0.05) / parts;

    /// <summary>A short text on glass, which is as wide as the text.</summary>
    public static Tag Tag(string name, string? icon = null)
    {
        var glass = Panel(name, Styles.Glass with { Radius = 14 });
        glass.IsHitTarget = false;
        Wrap(glass, 4, 9);
        if (icon != null) Icon(icon).Size(22, 22).In(glass);
        var tag = glass.Owner.Add<Tag>();
        tag.Label = Text("").Size(0, 24).In(glass);
        tag.Label.FitsText = true;
        tag.Label.Wraps = false;
        return tag;
    }
}
