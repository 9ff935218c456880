/*
 * Collects the hit targets under a point by walking graphics in drawing order, then reverses the
 * list so that the topmost comes first.
 */
using System.Numerics;

namespace Engine;

internal sealed class HitTest : CanvasWalk
{
    private Vector2 m_point;
    private List<Graphic> m_hits = [];

    /// <summary>All hit targets under a point of the canvas, the topmost first.</summary>
    public void Find(World world, Vector2 point, List<Graphic> hits)
    {
        m_point = point;
        m_hits = hits;
        hits.Clear();
        Walk(world);
        hits.Reverse();
    }

    protected override void Meet(Graphic graphic, in Surroundings around)
    {
        if (!graphic.IsHitTarget || !around.BlocksPointer) return;
        // A graphic can't be hit where a clip cuts it off, even inside its box.
        if (around.Clip is { } clip && !clip.Contains(m_point)) return;
        if (graphic.Contains(m_point)) m_hits.Add(graphic);
    }
}
