namespace Engine;

/// <summary>A surface: card, button face, slot, bar.</summary>
public sealed class Panel : Graphic
{
    public PanelStyle Style { get; set; } = PanelStyle.Flat(0xffffff, 0);
}
