namespace Engine;

/// <summary>A surface: card, button face, slot, bar.</summary>
public sealed class Panel : Graphic
{
    public PanelStyle Style
    {
        get;
        set
        {
            if (field == value) return;
            Set(ref field, value);
            DrawnBy?.Renew();
        }
    } = PanelStyle.Flat(0xffffff, 0);

    /// <summary>None: it is drawn itself.</summary>
    internal Relief? DrawnBy { get; set; }

    /// <summary>The share of its width that shows, from the left: progress bars.</summary>
    public float FillAmount { get; set => Set(ref field, value); } = 1;

    internal override void Build(MeshBuilder mesh) => mesh.AddPanel(Box.Area, Style, FillAmount);
}
