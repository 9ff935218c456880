// A screen is one nested expression whose indentation mirrors it:
//     Interface.New<Panel>("Card").With(
//         m_title = Interface.New<Label>("Title"),
//         Interface.New<Stack>("Rows").With(rows))
// Inside the builder of a template or of World.Create everything exists and has its parent before any part is told so.
using System.Numerics;

namespace Engine;

/// <summary>The part of the parent that a box holds on to.</summary>
public enum Corner { TopLeft, Top, TopRight, Left, Middle, Right, BottomLeft, Bottom, BottomRight }

public static class Interface
{
    /// <summary>An object with a box and this component.</summary>
    public static T New<T>(string name) where T : Component, new()
    {
        var created = World.Current.Create(name);
        created.Add<Box>();
        return created.GetOrAdd<T>();
    }

    public static T With<T>(this T parent, params ReadOnlySpan<Component?> children) where T : Component
    {
        foreach (var child in children) child?.Owner.SetParent(parent.Owner);
        return parent;
    }

    public static T In<T>(this T child, Component parent) where T : Component
    {
        child.Owner.SetParent(parent.Owner);
        return child;
    }

    /// <summary>Distances from a corner or side of the parent, inwards; from the middle, to the right and up.</summary>
    public static T At<T>(this T it, Corner corner, float x, float y, float width, float height) where T : Component
    {
        var box = it.Owner.Require<Box>();
        var anchor = new Vector2((int)corner % 3 / 2f, 1 - (int)corner / 3 / 2f);
        box.AnchorMin = box.AnchorMax = anchor;
        box.SizeDelta = new Vector2(width, height);
        var inwards = new Vector2(anchor.X == 1 ? -1 : 1, anchor.Y == 1 ? -1 : 1);
        box.AnchoredPosition = inwards * new Vector2(x, y) + (box.Pivot - anchor) * box.SizeDelta;
        return it;
    }

    /// <summary>Spreads it over the whole parent.</summary>
    public static T Fill<T>(this T it, float margin = 0) where T : Component
    {
        it.Owner.Require<Box>().Span(margin);
        return it;
    }

    /// <summary>Gives a size to what a stack places.</summary>
    public static T Size<T>(this T it, float width, float height) where T : Component
    {
        it.Owner.Require<Box>().SizeDelta = new Vector2(width, height);
        return it;
    }
}
