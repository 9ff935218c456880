using System.Numerics;
using Engine;

namespace BobbleRally;

public static partial class Kit
{
    private const float k_plate = 460;

    /// <summary>A large panel with a title. Its content goes below the title.</summary>
    public static Panel Window(string name, string? title = null)
    {
        var window = Panel(name, Styles.Window);
        if (title == null) return window;
        var heading = Title(title, 30).In(window).At(Corner.TopLeft, 28, 16, 0, 38);
        heading.Box.AnchorMin = Vector2.UnitY;
        heading.Box.AnchorMax = Vector2.One;
        heading.Box.SizeDelta = new(-56, 38);
        heading.Box.AnchoredPosition = new(0, -35);
        heading.Align = Align.Start;
        return window;
    }

    /// <summary>
    /// A window above everything else. What lies behind it darkens and can't be pressed. <see cref="Frame.Open"/> and
    /// <see cref="Frame.Close"/> show and hide it.
    /// </summary>
    public static Frame Popup(string name, string title, float width, float height)
    {
        var popup = Interface.New<Picture>(name).Fill();
        popup.Tint = Color.Clear;
        var frame = popup.Owner.Add<Frame>();
        frame.Shade = Interface.New<Picture>("Shade").In(popup).Fill();
        var dusk = frame.Shade.Owner.Add<Gradient>();
        dusk.topColor = Color.Rgb(0x3a63d8) with { A = 0.55f };
        dusk.bottomColor = Color.Rgb(0x2b2a8e) with { A = 0.8f };
        frame.Window = Panel("Window", Styles.Window).In(popup).At(Corner.Middle, 0, 0, width, height);
        var plate = Panel("Plate", Styles.Plate).In(frame.Window)
            .At(Corner.Top, 0, -30, MathF.Min(width * 0.72f, k_plate), 66);
        plate.IsHitTarget = false;
        frame.Content = frame.Window;
        frame.Room = width;
        frame.Title = Title(title, 42).In(plate).Fill();
        frame.Title.Box.SizeDelta = new(-44, -10);
        frame.Title.Box.AnchoredPosition = default;
        return frame;
    }

    /// <summary>Adds the white paper of a speech bubble. Its corner points to the speaker.</summary>
    public static void AddPaper(Box bubble, Corner corner, float x, float y)
    {
        var paper = Styles.Row with { Radius = 28, Drop = 8, Blur = 18 };
        var point = Panel("Tail", PanelStyle.Flat(paper.Top, 5)).In(bubble).At(corner, x, y, 32, 32);
        point.Owner.LocalRotation = Pose.Turn(45);
        Panel("Paper", paper).In(bubble).Fill();
    }

    /// <summary>A short fact on the paper of a popup, with an icon before it.</summary>
    public static Panel Fact(string name, string icon, string text, float width, out Label label)
    {
        var fact = Panel(name, Styles.Note);
        Icon(icon).In(fact).At(Corner.Left, 14, 0, 50, 50);
        label = Text(text, Styles.SmallSize, Styles.Dark).In(fact).At(Corner.Left, 78, 0, width, 66);
        label.Align = Align.Start;
        return fact;
    }

    /// <summary>Lets a white row shine while its control is in focus. The control's own rim, which is white as well, wouldn't be visible there.</summary>
    public static void Shine(Panel row, Selectable control)
    {
        var plain = row.Style;
        var chosen = row.Style with { Top = 0xfff6d2, Bottom = 0xffdf8e, Edge = 0xffb52e, Border = 4 };
        control.StateChanged += state => row.Style = state is SelectableState.Highlighted or SelectableState.Pressed ? chosen : plain;
    }

    /// <summary>A row of a list: a picture, a name, and room for controls on the right.</summary>
    public static Panel Row(string name, string icon, PanelStyle tint, string title)
    {
        var row = Panel(name, Styles.Row).Size(432, 92);
        var slot = Slot(tint, 18).In(row).At(Corner.Left, 10, 1, 68, 68);
        Icon(icon).In(slot).At(Corner.Middle, 0, 1, 58, 58);
        Title(title, 28, Styles.Dark, "Name").In(row).At(Corner.TopLeft, 92, 14, 182, 32).Align = Align.Start;
        return row;
    }

    /// <summary>A coloured tile behind a picture, which makes dark pictures visible.</summary>
    public static Panel Slot(PanelStyle tint, float radius) =>
        Panel("Slot", tint with { Edge = tint.Bottom, Radius = radius, Lip = 3, Border = 3, Drop = 2, Blur = 4, Shadow = 0.3f });

    /// <summary>A list that can be scrolled. Rows are added to its content.</summary>
    public static ScrollView List(string name, out Stack rows, float gap = 10) => List<ScrollView>(name, out rows, gap);

    public static T List<T>(string name, out Stack rows, float gap = 10) where T : ScrollView, new()
    {
        var view = Interface.New<Picture>(name);
        view.Tint = Color.Clear;
        view.Owner.Add<Clip>();
        var list = view.Owner.Add<T>();
        rows = Interface.New<Stack>("Rows").In(list);
        rows.Gap = gap;
        rows.FitsContent = true;
        rows.AlignAcross = Align.Fill;
        rows.Padding = 6;
        rows.Box.AnchorMin = Vector2.UnitY;
        rows.Box.AnchorMax = Vector2.One;
        rows.Box.Pivot = new(0.5f, 1);
        rows.Box.SizeDelta = Vector2.Zero;
        rows.Box.AnchoredPosition = Vector2.Zero;
        list.Content = rows.Box;
        list.FollowsSelection = true;
        return list;
    }

    public static TextField TextField(string name, string hint)
    {
        var field = Panel(name, Styles.Row with { Radius = 16, Border = 3, Edge = 0x9dbcff, Drop = 2, Blur = 4 }).Owner.Add<TextField>();
        field.Label = Text("", Styles.SmallSize, Styles.Dark).In(field).Fill(10);
        field.Hint = Text(hint, 22, Styles.DarkQuiet, "Hint").In(field).Fill(10);
        foreach (var label in (ReadOnlySpan<Label>)[field.Label, field.Hint])
        {
            label.Align = Align.Start;
            label.Wraps = false;
            label.Box.SizeDelta = new(-34, -10);
        }
        field.Mark = Panel("Marked", PanelStyle.Flat(0x2580ea, 4, 0.35f)).In(field.Label).At(Corner.Left, 0, 0, 0, 32).Box;
        field.Caret = Panel("Caret", PanelStyle.Flat(0x2580ea, 1.5f)).In(field.Label).At(Corner.Left, 0, 0, 3, 26).Box;
        field.Owner.Add<FieldLook>();
        return field;
    }

    public static Slider Slider(string name, PanelStyle? fill = null)
    {
        var slider = Interface.New<Picture>(name).Owner.Add<Slider>();
        slider.Owner.Require<Picture>().Tint = Color.Clear;
        var way = Panel("Way", Styles.Groove).In(slider).Fill();
        way.Box.SizeDelta = new(-36, -22);
        way.IsHitTarget = false;
        var bar = Panel("Fill", fill ?? BlueFill).In(way).Fill();
        bar.IsHitTarget = false;
        var knob = Panel("Knob", Styles.Yellow with { Radius = 20, Lip = 4, Border = 4, Edge = 0xffffff }).In(way).At(Corner.Left, -20, 0, 40, 40);
        knob.IsHitTarget = false;
        slider.Fill = bar.Box;
        slider.Handle = knob.Box;
        slider.Owner.Add<SliderLook>().Knob = knob;
        return slider;
    }
}
