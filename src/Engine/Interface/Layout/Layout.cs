using System.Numerics;

namespace Engine;

/// <summary>Arranges the boxes directly below its own. It works once for all the changes of a frame, and not without any.</summary>
public abstract class Layout : Widget
{
    private bool m_isArranging;

    internal bool IsDirty { get; set; }

    /// <summary>At once, for callers that need sizes and places before the frame is over.</summary>
    public static void FinishAll() => World.Current.Layouts.Run();

    /// <summary>A box has come, gone, moved up or down, or changed its size.</summary>
    internal static void Touch(Box box)
    {
        box.Owner.Get<Layout>()?.Touch();
        box.Owner.Parent?.Get<Layout>()?.Touch();
    }

    internal void ArrangeNow()
    {
        IsDirty = false;
        if (!IsRunning) return;
        m_isArranging = true;
        try { Arrange(); }
        finally { m_isArranging = false; }
    }

    protected override void OnEnabled() => Touch();

    protected abstract void Arrange();

    /// <summary>Has everything arranged again in this frame.</summary>
    protected void Touch()
    {
        if (IsDirty || m_isArranging || !IsRunning) return;
        IsDirty = true;
        World.Layouts.Add(this);
    }

    protected void Set<T>(ref T field, T value)
    {
        field = value;
        Touch();
    }

    /// <summary>The children that take part, in their order.</summary>
    protected void FindChildren(List<Box> children)
    {
        children.Clear();
        for (int i = 0; i < Owner.Children.Count; i++)
            if (Owner.Children[i].IsActive && Owner.Children[i].Get<Box>() is { IsRunning: true } child) children.Add(child);
    }

    /// <summary>Puts a child at a rectangle, given from the upper left corner of this box.</summary>
    protected static void Place(Box child, float x, float y, Vector2 size)
    {
        child.AnchorMin = child.AnchorMax = Vector2.UnitY;
        child.SizeDelta = size;
        child.AnchoredPosition = new Vector2(x, -y - size.Y) + size * child.Pivot;
    }
}
