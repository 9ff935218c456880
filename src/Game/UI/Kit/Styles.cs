using Engine;

namespace BobbleRally;

/// <summary>The styles of all panels and texts. Each colour has a fixed meaning, which players learn.</summary>
public static class Styles
{
    public const uint Ink = 0x1c2444, Cream = 0xffeec0, Quiet = 0x566288;

    /// <summary>The size of the smallest texts and titles: in a window of 1280 x 720, their small letters are 11 pixels high.</summary>
    public const float SmallSize = 26, SmallTitle = 24;

    public static readonly PanelStyle
        // The main button of a screen, and whatever is selected.
        Yellow = new(0xffdc4a, 0xffa51f, 0xc4600c, 24, Lip: 7, Gloss: 0.8f),
        // Buy, confirm, plus.
        Green = new(0x8be04a, 0x3fae2c, 0x1f7420, 24, Lip: 7, Gloss: 0.8f),
        // Ways to other screens, pause, options.
        Blue = new(0x5cc4ff, 0x2580ea, 0x164e9f, 22, Lip: 6, Gloss: 0.8f),
        // Gifts and other players.
        Purple = new(0xb183ff, 0x7343dc, 0x472391, 22, Lip: 6, Gloss: 0.8f),
        // The daily race, danger, no.
        Red = new(0xff7b62, 0xe03a34, 0x95201f, 22, Lip: 6, Gloss: 0.8f),
        // Over the 3D world: counters, bars, signs.
        Glass = new(0x2a3760, 0x1a2444, 0x101832, 26, Gloss: 0.35f, Alpha: 0.86f, Drop: 4, Blur: 10, Shadow: 0.3f),
        // The same during a race, where it lies over everything from clouds to snow.
        Instrument = new(0x34499a, 0x1d2b66, 0x121b44, 20, Gloss: 0.3f, Alpha: 0.97f, Drop: 3, Blur: 8, Shadow: 0.3f),
        // Behind the pause menu, beside the player's vehicle.
        Menu = Instrument with { Radius = 36, Border = 4, Alpha = 0.94f, Drop = 8, Blur = 18 },
        // Things that the player will unlock later.
        Locked = new(0x2c3862, 0x1b2546, 0x121a36, 22, Lip: 3, Gloss: 0.3f, Alpha: 0.9f, Drop: 4, Blur: 10, Shadow: 0.3f),
        Window = new(0x4768bd, 0x293d80, 0x9fbdff, 30, Border: 4, Gloss: 0.25f, Drop: 10, Blur: 22, Shadow: 0.45f),
        // The title above a window. It has no lip, so that it doesn't look like a button.
        Plate = new(0x5b7ce6, 0x3653b8, 0x8fb1ff, 26, Border: 4, Gloss: 0.35f, Drop: 5, Blur: 10),
        Row = new(0xffffff, 0xdfe8f8, 0xffffff, 20, Border: 2, Drop: 4, Blur: 8),
        // Facts on white paper, where glass would be too dark.
        Note = new(0xe0e9fb, 0xd6e2f8, 0xc2d2f2, 24, Border: 3, Drop: 0, Blur: 0, Shadow: 0),
        Card = new(0x6f93e0, 0x3c59a6, 0x9dbcff, 22, Lip: 3, Gloss: 0.4f, Drop: 4, Blur: 10),
        // Describes what the yellow button below it does.
        Board = Glass with { Radius = 30, Alpha = 0.93f, Border = 4, Drop = 8, Blur = 18 },
        Groove = new(0x0e1530, 0x18224a, 0x0e1530, 11, Border: 0, Alpha: 0.9f, Drop: 0, Blur: 0, Shadow: 0),
        BadgeRed = new(0xff7b62, 0xe03a34, 0xffffff, 17, Gloss: 0.5f, Drop: 3, Blur: 6);

    public static readonly TextStyle
        // Names and numbers in front of the 3D world, and on glass.
        Display = new(0xffffff, Cream, Ink, Outline: 0.085f, Drop: 0.05f),
        Title = new(0xffffff, 0xffe9b0, Ink, Outline: 0.09f, Drop: 0.06f),
        // Great news.
        Shout = new(0xffffff, 0xffd23e, 0x7a2410, Outline: 0.1f, Drop: 0.07f) { FadesAsOne = true },
        // Names of supercharged vehicles.
        Charged = new(0xf6e4ff, 0xc08bff, 0x41207e, Outline: 0.1f, Drop: 0.07f),
        // Texts on light rows.
        Dark = new(Ink, 0x33457c),
        DarkQuiet = new(Quiet, Quiet),
        Light = TextStyle.White,
        LightQuiet = new(0xb9c8ee, 0xb9c8ee);

    /// <summary>For texts on a button: their outline has the colour of the button's edge.</summary>
    public static TextStyle On(PanelStyle button) => Display with { Ink = IsLight(button.Edge) ? Darker(button.Bottom) : button.Edge };

    private static bool IsLight(uint color) => (color >> 8 & 255) > 130;

    private static uint Darker(uint color) => (color >> 1 & 0x7f7f7f) - (color >> 4 & 0x0f0f0f);

    extension(PanelStyle style)
    {
        public PanelStyle Pressed => style with { Lip = style.Lip * 0.35f, Drop = 2, Blur = 6, Gloss = style.Gloss * 0.5f };
        public PanelStyle Disabled => style with { Top = 0xa9bbdd, Bottom = 0x8196c2, Edge = 0x485d8c, Gloss = 0.25f };
        public PanelStyle Focused => style with { Rim = 3.5f };
    }
}
