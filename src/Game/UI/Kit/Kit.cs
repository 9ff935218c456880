// The widgets of which screens consist. Each already looks, moves and sounds like the rest of the game, so a screen only has to arrange
// them. The gallery shows them all.
using Engine;

namespace BobbleRally;

public static partial class Kit
{
    private sealed class Typefaces
    {
        public Font? Display, Body;
        public LanguageCode Language;
    }

    /// <summary>For names, numbers and buttons.</summary>
    public static Font? DisplayFont => Faces.Display;

    /// <summary>The font of longer texts.</summary>
    public static Font? BodyFont => Faces.Body;

    private static Typefaces Faces
    {
        get
        {
            var faces = World.Current.Own<Typefaces>();
            return faces.Display == null || faces.Language != Localisation.Here.Language ? Load(faces) : faces;
        }
    }

    public static Canvas Canvas(string name, int? order = null)
    {
        var canvas = Interface.New<Canvas>(name);
        canvas.Order = order;
        return canvas;
    }

    public static Panel Panel(string name, PanelStyle style)
    {
        var panel = Interface.New<Panel>(name);
        panel.Style = style;
        return panel;
    }

    /// <summary>Large letters for a name, a number or a heading.</summary>
    public static Label Title(string text, float size = 36, TextStyle? style = null, string name = "Title") =>
        Text(name, text, size, style ?? Styles.Title, DisplayFont);

    /// <summary>A longer text, which wraps if necessary.</summary>
    public static Label Text(string text, float size = Styles.SmallSize, TextStyle? style = null, string name = "Text")
    {
        var label = Text(name, text, size, style ?? Styles.Light, BodyFont);
        label.Wraps = true;
        return label;
    }

    public static Picture Icon(string icon, string name = "Icon")
    {
        var picture = Interface.New<Picture>(name);
        picture.Sprite = Sprite(icon);
        picture.KeepsShape = true;
        picture.IsHitTarget = false;
        return picture;
    }

    public static Strokes Sign(Sign sign, Color? color = null)
    {
        var strokes = Interface.New<Strokes>("Sign");
        strokes.Sign = sign;
        strokes.Tint = color ?? Color.White;
        return strokes;
    }

    /// <summary>Arranges its children side by side, centred.</summary>
    public static Stack Line(float gap, params ReadOnlySpan<Component?> children)
    {
        var stack = Interface.New<Stack>("Line").With(children);
        stack.IsAcross = true;
        stack.Gap = gap;
        stack.Align = Align.Middle;
        return stack;
    }

    /// <summary>Makes a panel as wide as what is in it, side by side.</summary>
    public static Stack Wrap(Component panel, float gap, float padding)
    {
        var stack = panel.Owner.Add<Stack>();
        (stack.IsAcross, stack.FitsContent, stack.Gap, stack.Padding) = (true, true, gap, padding);
        return stack;
    }

    /// <summary>Arranges its children one below the other, each as wide as the stack.</summary>
    public static Stack Column(float gap, params ReadOnlySpan<Component?> children)
    {
        var stack = Interface.New<Stack>("Column").With(children);
        stack.Gap = gap;
        stack.AlignAcross = Align.Fill;
        return stack;
    }

    /// <summary>A picture from the icons folder.</summary>
    public static Sprite? Sprite(string icon) => World.Current.Resources.Find<Sprite>($"icons/{icon}");

    private static Label Text(string name, string text, float size, TextStyle style, Font? font)
    {
        var label = Interface.New<Label>(name);
        label.Font = font;
        label.Size = size;
        label.Style = style;
        label.Text = text;
        return label;
    }

    private static Typefaces Load(Typefaces faces)
    {
        var resources = World.Current.Resources;
        faces.Language = Localisation.Here.Language;
        // Players' names may be in any script. The fonts for the player's own language come first, as some scripts share letters but draw them differently.
        Lazy<Font?>? others = null;
        foreach (string name in Localisation.Here.Settings.FontNames(BraskCore.GetSystemLanguageCode()).Reverse())
        {
            var next = others;
            others = new Lazy<Font?>(() => Find(name, next));
        }
        faces.Display = WithEast("LilitaOne", "TitleEast");
        faces.Body = WithEast("Fredoka", "TextEast");
        return faces;

        // The second font adds accents and Cyrillic letters that match the first.
        Font WithEast(string face, string east)
        {
            var font = resources.Require<Font>($"fonts/{face}");
            font.Fallback = new Lazy<Font?>(() => Find($"fonts/{east}", others));
            return font;
        }

        // If one of the others is missing, its fallback takes its place.
        Font? Find(string name, Lazy<Font?>? fallback)
        {
            if (resources.Find<Font>(name) is not { } font) return fallback?.Value;
            font.Fallback = fallback;
            return font;
        }
    }
}
