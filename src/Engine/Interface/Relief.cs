using System.Numerics;

namespace Engine;

/// <summary>A panel of a relief: its place as the relief's box sees it.</summary>
internal readonly record struct ReliefLayer(Rect Place, PanelStyle Style);

/// <summary>
/// Flattens layers: draws panels that lie in one another as a single, cached picture. A machine that draws with the processor pays for every
/// layer, seen or not. The panels keep their boxes, their hits and their styles; they may change those, but shouldn't in every picture.
/// </summary>
public sealed class Relief : Graphic
{
    private const int k_mostKnown = 16;

    // Most changes lead back to a look that it has had before, as a pedal's do.
    private readonly List<(ReliefLayer[] Layers, float Scale, ReliefKey Key)> m_known = [];

    private Panel[] m_panels = [];
    private ReliefLayer[] m_layers = [];

    public Relief() => IsHitTarget = false;

    /// <summary>From the lowest to the highest, all here or below.</summary>
    public void Take(params Panel[] panels)
    {
        m_panels = panels;
        m_layers = new ReliefLayer[panels.Length];
        foreach (var panel in panels) panel.DrawnBy = this;
        Change();
    }

    internal void Renew() => Change();

    internal override void Build(MeshBuilder mesh)
    {
        for (int i = 0; i < m_layers.Length; i++) m_layers[i] = new ReliefLayer(PlaceOf(m_panels[i]), m_panels[i].Style);
        mesh.AddRelief(Box.Area, this);
    }

    internal ReliefKey KeyAt(float scale)
    {
        foreach (var known in m_known)
            if (known.Scale == scale && known.Layers.AsSpan().SequenceEqual(m_layers)) return known.Key;
        if (m_known.Count == k_mostKnown) m_known.Clear();
        var key = ReliefKey.For(m_layers, Box.Area, scale);
        m_known.Add(([.. m_layers], scale, key));
        return key;
    }

    // Whatever moves or grows the whole doesn't count.
    private Rect PlaceOf(Panel panel)
    {
        var middle = Vector2.Zero;
        for (var place = panel.Owner; place != Owner; place = place.Parent!) middle += new Vector2(place.LocalPosition.X, place.LocalPosition.Y);
        return new Rect(middle + panel.Box.Area.Min, panel.Box.Size);
    }
}
