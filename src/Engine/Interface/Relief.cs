using System.Numerics;

namespace Engine;

/// <summary>A panel of a relief: its place as the relief's box sees it.</summary>
internal readonly record struct ReliefLayer(Rect Place, PanelStyle Style);

/// <summary>
/// Draws panels that lie in one another as a single picture. Whoever draws with the processor pays for every layer, seen or not. The
/// panels keep their boxes, their hits and their styles; they may change those, but shouldn't in every picture.
/// </summary>
public sealed class Relief : Graphic
{
    private Panel[] m_panels = [];

    public Relief() => IsHitTarget = false;

    /// <summary>From the lowest to the highest, all here or below.</summary>
    public void Take(params Panel[] panels)
    {
        m_panels = panels;
        foreach (var panel in panels) panel.DrawnBy = this;
        Change();
    }

    internal void Renew() => Change();

    internal override void Build(MeshBuilder mesh)
    {
        var layers = new ReliefLayer[m_panels.Length];
        for (int i = 0; i < layers.Length; i++) layers[i] = new ReliefLayer(PlaceOf(m_panels[i]), m_panels[i].Style);
        mesh.AddRelief(Box.Area, layers);
    }

    // Whatever moves or grows the whole doesn't count.
    private Rect PlaceOf(Panel panel)
    {
        var middle = Vector2.Zero;
        for (var place = panel.Owner; place != Owner; place = place.Parent!) middle += new Vector2(place.LocalPosition.X, place.LocalPosition.Y);
        return new Rect(middle + panel.Box.Area.Min, panel.Box.Size);
    }
}
