using Engine;

namespace BobbleRally;

public static partial class Kit
{
    /// <summary>A button with icon and text in its middle. Either may be missing.</summary>
    public static Button Button(
        string name, PanelStyle style, string? text = null, float size = 28, string? icon = null, float iconSize = 0, Sign? sign = null)
    {
        var button = Pushable<Button>(name, style);
        var content = Content(button);
        if (iconSize <= 0) iconSize = size * 1.2f;
        if (icon != null) Icon(icon).Size(iconSize, iconSize).In(content);
        if (sign != null) Sign(sign).Size(iconSize, iconSize).In(content);
        if (text != null) Caption(button, text, size).In(content);
        return button;
    }

    /// <summary>A button that copies a text to the clipboard, and tells the player so.</summary>
    public static Button CopyButton(float size, Func<string> find, PanelStyle? style = null)
    {
        var button = Button("Copy", style ?? Styles.Blue, "BUTTON_COPY", size);
        button.Clicked += () =>
        {
            World.Current.Screen.Copy(find());
            button.Owner.Require<ButtonLook>().Caption!.Text = BraskCore.Localise("BUTTON_COPIED");
        };
        return button;
    }

    /// <summary>The most important button of a screen. It grows and shrinks a little to attract the eye.</summary>
    public static Button MainButton(string name, string text, float size = 58, string? icon = null, Sign? sign = null)
    {
        var style = Styles.Yellow with { Radius = 40, Border = 5, Lip = 12, Edge = 0xb9540a, Drop = 12, Blur = 22, Shadow = 0.5f };
        var button = Button(name, style, text, size, icon, size * (sign == null ? 1.1f : 0.9f), sign);
        var content = button.Owner.FindBelow<Stack>()!;
        (content.Gap, content.Padding) = (size * 0.3f, 24);
        button.Owner.Add<Breathing>();
        return button;
    }

    public static Button IconButton(string name, PanelStyle style, string icon, float iconSize = 46) => Button(name, style, icon: icon, iconSize: iconSize);

    public static Button IconButton(string name, PanelStyle style, Sign sign, float iconSize = 40) => Button(name, style, sign: sign, iconSize: iconSize);

    /// <summary>A large icon above a name, for the ways out of the home screen.</summary>
    public static Button Tile(string name, PanelStyle style, string icon, string text)
    {
        style = style with { Radius = 28, Lip = 8, Border = 4 };
        var button = Pushable<Button>(name, style);
        var look = button.Owner.Require<ButtonLook>();
        Icon(icon).In(look.Face).At(Corner.Top, 0, 8, 68, 68);
        look.Caption = Title(text, Styles.SmallTitle, Styles.On(style), "Text").In(look.Face).At(Corner.Bottom, 0, 4, 100, 24);
        return button;
    }

    /// <summary>A picture with a white rim that can be pressed like a button.</summary>
    public static Button Photo(string name, float rim, out Picture picture)
    {
        var photo = Pushable<Button>(name, Styles.Row with { Radius = 1.6f * rim, Bottom = 0xeef3fd, Drop = 6, Blur = 14, Shadow = 0.4f });
        picture = Interface.New<Picture>("Picture").In(photo.Owner.Require<ButtonLook>().Face).Fill(rim);
        picture.IsHitTarget = false;
        return photo;
    }

    /// <summary>Adds a lock, for a button that the player can't use yet.</summary>
    public static Button WithLock(this Button button, float size = 46)
    {
        var padlock = button.Owner.Add<Lock>();
        padlock.Icon = button.Owner.FindBelow<Picture>()!;
        padlock.Padlock = Icon("lock", "Padlock").In(padlock.Icon).At(Corner.Middle, 0, 0, size, size);
        padlock.Hourglass = Icon("hourglass", "Hourglass").In(button).At(Corner.TopRight, -10, -10, 44, 44);
        padlock.Tag = Tag("Reason").In(button).At(Corner.BottomLeft, 0, -24, 0, 28);
        padlock.IsClosed = false;
        return button;
    }

    /// <summary>One of several toggles, of which only one can be on.</summary>
    public static Toggle Tab(string name, string text, ToggleGroup group, string? icon = null)
    {
        var toggle = Pushable<Toggle>(name, Styles.Card with { Radius = 18, Lip = 4 });
        var look = toggle.Owner.Require<ButtonLook>();
        look.StyleWhenOn = Styles.Yellow with { Radius = 18, Lip = 4, Edge = 0xffffff, Border = 4 };
        var content = Content(toggle);
        if (icon != null) Icon(icon).Size(34, 34).In(content);
        Caption(toggle, text, 24).In(content);
        toggle.Group = group;
        return toggle;
    }

    /// <summary>A switch that is on or off.</summary>
    public static Toggle Switch(string name)
    {
        var toggle = Pushable<Toggle>(name, Styles.Groove with { Radius = 22, Top = 0x7d8aa9, Bottom = 0x9aa6c2, Edge = 0x56617f, Border = 3, Alpha = 1 });
        toggle.Owner.Require<ButtonLook>().StyleWhenOn = Styles.Green with { Radius = 22, Lip = 0, Border = 3, Drop = 0, Shadow = 0 };
        var knob = Panel("Knob", Styles.Row with { Radius = 18, Top = 0xffffff, Bottom = 0xd5dff2, Drop = 3, Blur = 5 });
        knob.IsHitTarget = false;
        knob.In(toggle.Owner.Require<ButtonLook>().Face).At(Corner.Left, 4, 0, 36, 36);
        toggle.Owner.Add<SwitchLook>().Knob = knob.Box;
        return toggle;
    }

    /// <summary>Base for everything that can be pressed. The face is a separate object, so that it can move while the whole keeps its place.</summary>
    private static T Pushable<T>(string name, PanelStyle style) where T : Selectable, new()
    {
        var pushable = Interface.New<T>(name);
        var face = Panel("Face", style).In(pushable).Fill();
        pushable.Target = face;
        pushable.Owner.Add<ButtonLook>().Dress(pushable, face, style);
        return pushable;
    }

    private static Stack Content(Component pushable)
    {
        var look = pushable.Owner.Require<ButtonLook>();
        var content = Interface.New<Stack>("Content").In(look.Face);
        content.IsAcross = true;
        content.Gap = 8;
        content.Align = Align.Middle;
        content.Padding = 10;
        look.Hold(content.Box);
        return content;
    }

    private static Label Caption(Selectable pushable, string text, float size)
    {
        var look = pushable.Owner.Require<ButtonLook>();
        var caption = look.Caption = Title(text, size, Styles.On(look.Style), "Text").Size(0, size * 1.2f);
        caption.FitsText = true;
        return caption;
    }
}
