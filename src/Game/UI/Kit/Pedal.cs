using Engine;

namespace BobbleRally;

/// <summary>Only the look of a pedal. What it does is read from the input.</summary>
public sealed class Pedal : Component
{
    /// <summary>As it hangs in a garage.</summary>
    internal static readonly PedalLook Solid = new(
        Plate: new(0xf2f5fb, 0x98a4ba, 0x46516b, 24, Border: 3, Lip: 7, Gloss: 0.6f, Alpha: 0.96f, Drop: 9, Blur: 16, Shadow: 0.45f),
        Rubber: new(0x39435f, 0x232b45, 0x151b30, 16, Drop: 0, Blur: 0, Shadow: 0),
        Tread: new(0x7d8aa9, 0x56617f, 0x2c3550, 6, Border: 2, Lip: 2, Gloss: 0.4f, Drop: 2, Blur: 3, Shadow: 0.5f));

    /// <summary>In a race, the road is seen through it.</summary>
    internal static readonly PedalLook Glass = new(
        Plate: new(0xf2f5fb, 0xdfe6f4, 0xffffff, 24, Border: 3, Gloss: 0.3f, Alpha: 0.3f, Drop: 0, Blur: 0, Shadow: 0),
        Rubber: new(0x39435f, 0x232b45, 0x151b30, 16, Alpha: 0.45f, Drop: 0, Blur: 0, Shadow: 0),
        Tread: new(0xffffff, 0xdfe6f4, 0x2c3550, 6, Alpha: 0.6f, Drop: 0, Blur: 0, Shadow: 0));

    private const float k_aside = 0.55f, k_pressed = 0.96f;       // sizes
    private const float k_clear = 0.4f;                           // opacity
    private const float k_step = 0.15f;                           // seconds

    public Panel Plate { get; internal set; } = null!;
    public Panel Rubber { get; internal set; } = null!;
    public List<Panel> Treads { get; } = [];
    internal Label Name { get; set; } = null!;

    internal PedalLook Look { get; set; } = Solid;

    public bool IsPressed
    {
        get;
        set
        {
            if (value == field) return;
            field = value;
            Plate.Style = value ? Look.PlateDown : Look.Plate;
            foreach (var tread in Treads) tread.Style = value ? Look.TreadLit : Look.Tread;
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

    private float Size => (IsAside ? k_aside : 1) * (IsPressed ? k_pressed : 1);

    private float Opacity => IsAside && !IsPressed ? k_clear : 1;
}

/// <summary>The styles of its parts. Pressed, the plate sinks and the treads light up.</summary>
internal sealed record PedalLook(PanelStyle Plate, PanelStyle Rubber, PanelStyle Tread)
{
    public PanelStyle PlateDown { get; } = Plate with { Lip = Plate.Lip / 2, Drop = Plate.Drop / 3, Blur = Plate.Blur / 2 };
    public PanelStyle TreadLit { get; } = Tread with { Top = 0xb4f266, Bottom = 0x4fb834, Edge = 0x256f1c, Gloss = 0.5f, Alpha = 1 };
}
