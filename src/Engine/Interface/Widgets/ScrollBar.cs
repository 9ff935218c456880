/*
 * Keeps a handle in step with a scroll view, and scrolls that view when the bar is pressed or
 * dragged. After a frame the handle's anchors are set from the view's size and position. A press
 * or drag reads those anchors back but moves only the view, so the handle follows at the end of
 * the frame.
 */
using System.Numerics;

namespace Engine;

/// <summary>Shows which part of a list is in view, and moves it.</summary>
public sealed class ScrollBar : Widget, IPressHandler, IDragHandler
{
    private const float k_shortest = 0.08f;

    private float m_grabbedAt;

    public ScrollView? View { get; set; }
    public bool IsVertical { get; set; } = true;

    /// <summary>Moves in this box.</summary>
    public Box? Handle { get; set; }

    public void OnGrab(PointerEvent pointer) => pointer.ForgivesWobble = false;

    public void OnPointerDown(PointerEvent pointer)
    {
        if (View == null || Handle == null) return;
        View.StopMovement();
        float at = PlaceOf(pointer), low = Low, high = High;
        // A press on the handle keeps its distance from the low end, so nothing jumps: on a handle
        // from 0.2 to 0.6, a press at 0.3 keeps 0.1. A press beside it centres the handle on the
        // pointer.
        m_grabbedAt = at >= low && at <= high ? at - low : (high - low) / 2;
        Follow(at);
    }

    public void OnDrag(PointerEvent pointer) => Follow(PlaceOf(pointer));

    protected override void OnAfterFrame()
    {
        if (View is not { } view || Handle is not { } handle) return;
        // A view of 250 on content of 1000 gives 0.25; at position 0.5 the handle then runs from
        // 0.375 to 0.625.
        float seen = Math.Clamp(Along(view.ViewportSize) / MathF.Max(Along(view.ContentSize), 1), k_shortest, 1);
        float low = Math.Clamp(IsVertical ? view.VerticalPosition : view.HorizontalPosition, 0, 1) * (1 - seen);
        var axis = IsVertical ? Vector2.UnitY : Vector2.UnitX;
        var across = Vector2.One - axis;
        handle.AnchorMin = handle.AnchorMin * across + axis * low;
        handle.AnchorMax = handle.AnchorMax * across + axis * (low + seen);
    }

    private float Low => Along(Handle!.AnchorMin);
    private float High => Along(Handle!.AnchorMax);

    private float Along(Vector2 v) => IsVertical ? v.Y : v.X;

    private float PlaceOf(PointerEvent pointer) => Along((Box.ToLocal(pointer.Position) - Box.Area.Min) / Vector2.Max(Box.Size, Vector2.One));

    private void Follow(float at)
    {
        if (View == null || Handle == null) return;
        float way = 1 - (High - Low);
        float position = way <= 0 ? 1 : Math.Clamp((at - m_grabbedAt) / way, 0, 1);
        if (IsVertical) View.VerticalPosition = position;
        else View.HorizontalPosition = position;
    }
}
