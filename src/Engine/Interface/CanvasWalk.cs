namespace Engine;

/// <summary>Inherited state: what the groups and clips above a graphic do to it.</summary>
internal readonly record struct Surroundings(float Alpha, bool BlocksPointer, Rect? Clip)
{
    public static readonly Surroundings None = new(1, true, null);

    public Surroundings Below(Group group) =>
        group.IsRunning ? this with { Alpha = Alpha * group.Alpha, BlocksPointer = BlocksPointer && group.BlocksPointer } : this;

    public Surroundings Below(Clip clip)
    {
        if (!clip.IsRunning) return this;
        var area = clip.Box.AreaOnCanvas;
        return this with { Clip = Clip is { } outer ? outer.Intersect(area) : area };
    }
}

/// <summary>The traversal that meets every visible graphic in the order in which they are drawn. Nothing is kept between two walks but memory.</summary>
internal abstract class CanvasWalk
{
    private readonly List<Canvas> m_layers = [];

    protected void Walk(World world)
    {
        FindLayers(world);
        foreach (var layer in m_layers) Visit(layer.Owner, Above(layer.Owner), layer);
        m_layers.Clear();
    }

    protected abstract void Meet(Graphic graphic, in Surroundings around);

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

    private static Surroundings Above(SceneObject canvas)
    {
        if (canvas.Parent is not { } parent) return Surroundings.None;
        var around = Above(parent);
        if (parent.Get<Group>() is { } group) around = around.Below(group);
        return parent.Get<Clip>() is { } clip ? around.Below(clip) : around;
    }

    private void Visit(SceneObject thing, Surroundings around, Canvas layer)
    {
        if (!thing.IsActive) return;
        var below = around;
        var components = thing.ComponentList;
        for (int i = 0; i < components.Count; i++)
            switch (components[i])
            {
                case Canvas canvas when canvas != layer && (!canvas.IsRunning || canvas.Order != null): return;
                case Group group: around = around.Below(group); below = below.Below(group); break;
                case Clip clip: below = below.Below(clip); break;
            }
        for (int i = 0; i < components.Count; i++)
            if (components[i] is Graphic { IsRunning: true } graphic) Meet(graphic, around);
        var children = thing.ChildList;
        for (int i = 0; i < children.Count; i++) Visit(children[i], below, layer);
    }
}
