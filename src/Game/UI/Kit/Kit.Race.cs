using Engine;

namespace BobbleRally;

public static partial class Kit
{
    /// <summary>A bar on glass, such as the fuel gauge. Its icon hangs over the left end.</summary>
    /// <param name="quarters">Marks them.</param>
    public static Bar Gauge(string name, string icon, PanelStyle fill, float height = 44, bool quarters = true)
    {
        var glass = Panel(name, Styles.Glass with { Radius = height / 2 });
        var bar = Bar("Bar", fill).In(glass).Fill();
        bar.Fill.IsHitTarget = false;
        bar.Owner.Require<Panel>().IsHitTarget = false;
        var box = bar.Owner.Require<Box>();
        box.SizeDelta = new(-height * 1.5f, -height / 2);
        box.AnchoredPosition = new(height * 0.39f, 0);
        glass.Owner.Add<Relief>().Take(glass, bar.Owner.Require<Panel>());
        for (int i = 1; quarters && i < 4; i++)
        {
            var mark = Panel("Mark", PanelStyle.Flat(0xffffff, 1, alpha: 0.35f)).In(bar).At(Corner.Middle, 0, 0, 2, height * 0.32f);
            mark.Box.AnchorMin = mark.Box.AnchorMax = new(i / 4f, 0.5f);
        }
        Icon(icon).In(glass).At(Corner.Left, height * -0.07f, 1, height * 1.22f, height * 1.22f);
        return bar;
    }

    /// <summary>The way from start to finish, with a pin for each vehicle.</summary>
    public static Route Route(string name, float height = 34)
    {
        var glass = Panel(name, Styles.Glass with { Radius = height / 2 });
        var route = glass.Owner.Add<Route>();
        var way = Panel("Way", Styles.Groove with { Radius = height / 4 }).In(glass).Fill(height / 4);
        route.Way = way.Box;
        glass.Owner.Add<Relief>().Take(glass, way);
        route.Driven = GrowingFill("Driven", YellowFill with { Radius = height / 4 }).In(way).Fill();
        Icon("flag").In(way).At(Corner.Right, -7, 0, 34, 34);
        return route;
    }

    /// <summary>A round picture that marks a vehicle on the route.</summary>
    public static Panel Pin(string name, string icon, PanelStyle style, float size) => Pin(name, Icon(icon), style, size);

    public static Panel Pin(string name, Picture picture, PanelStyle style, float size)
    {
        var pin = Panel(name, style with { Radius = size / 2, Border = 3, Lip = 0, Gloss = 0.3f, Edge = 0xffffff, Drop = 3, Blur = 6, Shadow = 0.45f });
        picture.In(pin).At(Corner.Middle, 0, 0, size * 0.74f, size * 0.74f);
        return pin.Size(size, size);
    }

    /// <summary>A rubber pedal. <see cref="Pedal.IsPressed"/> makes it sink and light up.</summary>
    public static Pedal Pedal(string name, string text, int treads) => Pedal(name, text, treads, BobbleRally.Pedal.Solid);

    /// <summary>One through which the road is seen.</summary>
    public static Pedal GlassPedal(string name, string text, int treads) => Pedal(name, text, treads, BobbleRally.Pedal.Glass);

    private static Pedal Pedal(string name, string text, int treads, PedalLook look)
    {
        var pedal = Interface.New<Picture>(name).Owner.Add<Pedal>();
        pedal.Owner.Require<Picture>().Tint = Color.Clear;
        pedal.Look = look;
        pedal.Plate = Panel("Plate", look.Plate).In(pedal).Fill();
        pedal.Rubber = Panel("Rubber", look.Rubber).In(pedal.Plate).Fill();
        pedal.Rubber.Box.SizeDelta = new(-20, -28);
        pedal.Rubber.Box.AnchoredPosition = new(0, 4);
        var bars = Interface.New<Stack>("Treads").In(pedal.Rubber).Fill();
        bars.Gap = 5;
        bars.AlignAcross = Align.Fill;
        bars.Align = Align.Middle;
        bars.Box.SizeDelta = new(-22, -36);
        bars.Box.AnchoredPosition = new(0, 12);
        for (int i = 0; i < treads; i++) pedal.Treads.Add(Panel("Tread", look.Tread).Size(0, 13).In(bars));
        pedal.Plate.Owner.Add<Relief>().Take([pedal.Plate, pedal.Rubber, .. pedal.Treads]);
        pedal.Sign = Title("", 80, look.Name, "Key").In(pedal.Rubber).At(Corner.Middle, 0, 13, 94, 84);
        pedal.Name = Title(text, Styles.SmallTitle, look.Name, "Text").In(pedal.Rubber).At(Corner.Bottom, 0, 4, 94, 24);
        return pedal;
    }

    /// <summary>The name above a ghost.</summary>
    public static Panel GhostTag(string name)
    {
        var tag = Panel("GhostTag", new PanelStyle(0x86b8ff, 0x4f7fd8, 0xdcebff, 15, Border: 2, Gloss: 0.4f, Alpha: 0.9f, Drop: 2, Blur: 6, Shadow: 0.3f));
        tag.IsHitTarget = false;
        Wrap(tag, 3, 6);
        Icon("ghost").Size(26, 26).In(tag);
        var text = Text(name, Styles.SmallSize, Styles.Light with { Ink = 0x2b4f98, Outline = 0.08f }).Size(0, 24).In(tag);
        text.FitsText = true;
        text.Wraps = false;
        return tag.Size(100, 30);
    }

    /// <summary>A few words during a race, which is as wide as what is in it.</summary>
    public static Panel Banner(string name, uint edge, float height, params ReadOnlySpan<Component?> content)
    {
        var banner = Panel(name, Styles.Instrument with { Radius = height / 2, Edge = edge });
        banner.IsHitTarget = false;
        Wrap(banner, 10, height / 3);
        return banner.With(content);
    }

    /// <summary>The words on a banner.</summary>
    public static Label BannerText(float size, TextStyle style)
    {
        var text = Title("", size, style, "Text").Size(0, size * 1.2f);
        text.FitsText = true;
        text.Wraps = false;
        return text;
    }

    /// <summary>What to do with a pedal, in a word.</summary>
    /// <param name="isLeft">The pedal is at the left of the hint.</param>
    public static PedalHint PedalHint(string name, bool isLeft) => PedalHint(name, isLeft, BannerText(36, Styles.Shout), BobbleRally.PedalHint.Height);

    public static PedalHint PedalHint(string name, bool isLeft, Label text, float height)
    {
        const float Hand = 68;
        var hand = Interface.New<Box>("Hand").Size(Hand, Hand);
        Icon("pointer").In(hand).Fill().Owner.Add<Animator>().Controller = ScreenMotion.Pointing;
        var hint = Banner(name, 0xffc23c, height, isLeft ? [hand, text] : [text, hand]).Owner.Add<PedalHint>();
        hint.Hand = hand;
        hint.Towards = Pose.Turn(isLeft ? -90 : 90);
        hint.Text = text;
        return hint;
    }

    /// <summary>What the player is doing, in large letters. "PlayIntro" shows it, and "PlayOutro" hides it again.</summary>
    public static Animator Shout(string name, string text)
    {
        var message = Interface.New<Box>(name).Size(800, 60).Owner.Add<Animator>();
        message.Controller = RaceMotion.Shout;
        Title(text, 48, Styles.Shout, "Text").In(message).Fill();
        message.Owner.Add<Group>().Alpha = 0;
        return message;
    }

    /// <summary>Good news with a line below, shown long enough to be read.</summary>
    public static Announcement Announcement(string name, float width)
    {
        var news = Interface.New<Box>(name).Size(width, 92).Owner.Add<Announcement>();
        news.Headline = Title("", 50, Styles.Shout, "Headline").In(news).At(Corner.Top, 0, 0, width, 56);
        news.Text = Title("", 27, Styles.Display, "Text").In(news).At(Corner.Bottom, 0, 0, width, 34);
        news.Owner.Add<Group>().Alpha = 0;
        return news;
    }
}
