using System.Runtime.InteropServices;

namespace Engine;

/// <summary>A graphic, or a group or clip for all that follows and refers to it.</summary>
/// <param name="Around">The step of the innermost group or clip around it. Negative without one.</param>
internal readonly record struct CanvasStep(Graphic? Graphic, Group? Group, Clip? Clip, int Around);

/// <summary>What canvases show, in the order in which it is drawn. It is found anew only when something has come, gone or changed places.</summary>
internal sealed class CanvasOrder
{
    private readonly List<Canvas> m_layers = [];
    private readonly List<CanvasStep> m_steps = [];
    private int m_lastGraphic;      // its step
    private bool m_isKnown;

    public void Forget()
    {
        if (!m_isKnown) return;
        m_isKnown = false;
        m_steps.Clear();        // or it would keep alive what has gone
    }

    public ReadOnlySpan<CanvasStep> Find(World world)
    {
        if (!m_isKnown)
        {
            m_isKnown = true;
            m_lastGraphic = -1;
            FindLayers(world);
            foreach (var layer in m_layers) Visit(layer.Owner, Above(layer.Owner), layer);
            m_layers.Clear();
        }
        return CollectionsMarshal.AsSpan(m_steps);
    }

    // Sorted by insertion: there are few, nearly always in order, and equal ones must stay in theirs.
    private void FindLayers(World world)
    {
        var canvases = world.FindAll<Canvas>();
        for (int i = 0; i < canvases.Count; i++)
        {
            var canvas = (Canvas)canvases[i];
            if (!canvas.IsRunning || canvas.Order == null && !canvas.IsOutermost || IsHidden(canvas)) continue;
            int place = m_layers.Count;
            while (place > 0 && (m_layers[place - 1].Order ?? 0) > (canvas.Order ?? 0)) place--;
            m_layers.Insert(place, canvas);
        }
    }

    private static bool IsHidden(Canvas canvas)
    {
        for (var above = canvas.Owner.Parent; above != null; above = above.Parent)
            if (above.Get<Canvas>() is { IsRunning: false }) return true;
        return false;
    }

    private int Above(SceneObject canvas)
    {
        if (canvas.Parent is not { } parent) return -1;
        int around = Above(parent);
        if (parent.Get<Group>() is { } group) around = Add(group, around);
        return parent.Get<Clip>() is { } clip ? Add(clip, around) : around;
    }

    private void Visit(SceneObject thing, int around, Canvas layer)
    {
        if (!thing.IsActive) return;
        int first = m_steps.Count, below = around;
        var components = thing.ComponentList;
        for (int i = 0; i < components.Count; i++)
            switch (components[i])
            {
                case Canvas canvas when canvas != layer && (!canvas.IsRunning || canvas.Order != null): return;
                case Group group:
                    bool isClipped = below != around;
                    around = Add(group, around);
                    below = isClipped ? Add(group, below) : around;
                    break;
                case Clip clip: below = Add(clip, below); break;
            }
        for (int i = 0; i < components.Count; i++)
            if (components[i] is Graphic { IsRunning: true } graphic) m_lastGraphic = Add(graphic, around);
        var children = thing.ChildList;
        for (int i = 0; i < children.Count; i++) Visit(children[i], below, layer);
        if (m_lastGraphic < first) m_steps.RemoveRange(first, m_steps.Count - first);
    }

    private int Add(Component part, int around)
    {
        m_steps.Add(new CanvasStep(part as Graphic, part as Group, part as Clip, around));
        return m_steps.Count - 1;
    }
}
