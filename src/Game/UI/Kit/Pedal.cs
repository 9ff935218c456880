using Engine;

namespace BobbleRally;

/// <summary>Only the look of a pedal, or of the key that the player presses in its place. What it does is read from the input.</summary>
public sealed class Pedal : Component
{
    /// <summary>On a desk: a key, or as light as one.</summary>
    internal static readonly PedalLook Solid = new(
        Plate: new(0xf7f9fd, 0xaab6cd, 0x3b4766, 22, Border: 3, Lip: 12, Gloss: 0.5f, Drop: 8, Blur: 12, Shadow: 0.5f),
        Rubber: new(0xe3e9f5, 0xffffff, 0xc3cde0, 16, Border: 2, Drop: 0, Blur: 0, Shadow: 0),
        Tread: new(0x7d8aa9, 0x56617f, 0x2c3550, 6, Border: 2, Lip: 2, Gloss: 0.4f, Drop: 0, Blur: 0, Shadow: 0),
        Name: Styles.Dark);

    /// <summary>In a race, the road is seen through it.</summary>
    internal static readonly PedalLook Glass = new(
        Plate: new(0xf2f5fb, 0xdfe6f4, 0xffffff, 24, Border: 3, Gloss: 0.3f, Alpha: 0.3f, Drop: 0, Blur: 0, Shadow: 0),
        Rubber: new(0x39435f, 0x232b45, 0x151b30, 16, Alpha: 0.45f, Drop: 0, Blur: 0, Shadow: 0),
        Tread: new(0xffffff, 0xdfe6f4, 0x2c3550, 6, Alpha: 0.6f, Drop: 0, Blur: 0, Shadow: 0),
        Name: Styles.Display with { Bottom = 0xe6ecff, Ink = 0x151b30 });

    private static readonly PanelStyle s_none = PanelStyle.Flat(0, 0, alpha: 0);

    private const float k_aside = 0.55f, k_pressed = 0.96f;       // sizes
    private const float k_clear = 0.4f, k_calm = 0.75f;           // opacities
    private const float k_step = 0.15f;                           // seconds

    public Panel Plate { get; internal set; } = null!;
    public Panel Rubber { get; internal set; } = null!;
    public List<Panel> Treads { get; } = [];
    internal Label Name { get; set; } = null!;
    internal Label Sign { get; set; } = null!;

    internal PedalLook Look { get; set; } = Solid;

    /// <summary>What is on the key, such as "→". Empty: the pedal itself is pressed.</summary>
    public string Key
    {
        get;
        set
        {
            if (value == field) return;
            Sign.Text = field = value;
            Show();
        }
    } = "";

    public bool IsPressed
    {
        get;
        set
        {
            if (value == field) return;
            field = value;
            Show();
            if (value) Plate.ScaleTo(Size, 0.05f, Ease.QuadOut).FadeTo(Opacity, 0.05f);
            else Plate.ScaleTo(Size, 0.2f, Ease.BackOut).FadeTo(Opacity, 0.2f);
        }
    }

    /// <summary>Small, and without its name: it only lights up while it is pressed. Its whole place can still be pressed.</summary>
    public bool IsAside
    {
        get;
        set
        {
            if (value == field) return;
            field = value;
            Name.Owner.SetActive(!value);
            Plate.ScaleTo(Size, k_step, Ease.QuadOut).FadeTo(Opacity, k_step);
        }
    }

    private void Show()
    {
        Plate.Style = IsPressed ? Look.PlateDown : Look.Plate;
        Rubber.Style = IsPressed && Key != "" ? Look.RubberLit : Look.Rubber;
        foreach (var tread in Treads) tread.Style = Key != "" ? s_none : IsPressed ? Look.TreadLit : Look.Tread;
    }

    private float Size => (IsAside ? k_aside : 1) * (IsPressed ? k_pressed : 1);

    private float Opacity => !IsAside ? 1 : IsPressed ? k_calm : k_clear;
}

/// <summary>The styles of its parts. Pressed, the plate sinks and the treads light up, or the whole key.</summary>
internal sealed record PedalLook(PanelStyle Plate, PanelStyle Rubber, PanelStyle Tread, TextStyle Name)
{
    public PanelStyle PlateDown { get; } = Plate with { Lip = Plate.Lip / 2, Drop = Plate.Drop / 3, Blur = Plate.Blur / 2 };
    public PanelStyle TreadLit { get; } = Tread with { Top = 0xb4f266, Bottom = 0x4fb834, Edge = 0x256f1c, Gloss = 0.5f, Alpha = 1 };
    public PanelStyle RubberLit { get; } = Rubber with { Top = 0x8be04a, Bottom = 0xc6f78e, Edge = 0x3fae2c };
}
