using Engine;

namespace BobbleRally;

/// <summary>Only the look of a pedal. What it does is read from the input.</summary>
public sealed class Pedal : Component
{
    internal static readonly PanelStyle
        PlateStyle = new(0xf2f5fb, 0x98a4ba, 0x46516b, 24, Border: 3, Lip: 7, Gloss: 0.6f, Alpha: 0.96f, Drop: 9, Blur: 16, Shadow: 0.45f),
        RubberStyle = new(0x39435f, 0x232b45, 0x151b30, 16, Drop: 0, Blur: 0, Shadow: 0),
        TreadStyle = new(0x7d8aa9, 0x56617f, 0x2c3550, 6, Border: 2, Lip: 2, Gloss: 0.4f, Drop: 2, Blur: 3, Shadow: 0.5f);

    private static readonly PanelStyle
        s_plateDown = PlateStyle with { Lip = 3, Drop = 3, Blur = 8 },
        s_treadLit = TreadStyle with { Top = 0xb4f266, Bottom = 0x4fb834, Edge = 0x256f1c, Gloss = 0.5f };

    private bool m_isPressed;

    public Panel Plate { get; internal set; } = null!;
    public Panel Rubber { get; internal set; } = null!;
    public List<Panel> Treads { get; } = [];

    public bool IsPressed
    {
        get => m_isPressed;
        set
        {
            if (value == m_isPressed) return;
            m_isPressed = value;
            Plate.Style = value ? s_plateDown : PlateStyle;
            foreach (var tread in Treads) tread.Style = value ? s_treadLit : TreadStyle;
            if (value) Plate.ScaleTo(0.96f, 0.05f, Ease.QuadOut);
            else Plate.ScaleTo(1, 0.2f, Ease.BackOut);
        }
    }
}
