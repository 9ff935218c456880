namespace Engine;

/// <summary>A surface: card, button face, slot, bar.</summary>
public sealed class Panel : Graphic
{
    private PanelStyle m_style = PanelStyle.Flat(0xffffff, 0);
    private float m_fillAmount = 1;

    public PanelStyle Style
    {
        get => m_style;
        set
        {
            if (m_style == value) return;
            Set(ref m_style, value);
            DrawnBy?.Renew();
        }
    }

    /// <summary>None: it is drawn itself.</summary>
    internal Relief? DrawnBy { get; set; }

    /// <summary>The share of its width that shows, from the left: progress bars.</summary>
    public float FillAmount { get => m_fillAmount; set => Set(ref m_fillAmount, value); }

    internal override void Build(MeshBuilder mesh) => mesh.AddPanel(Box.Area, m_style, m_fillAmount);
}
