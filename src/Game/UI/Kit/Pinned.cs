using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>Keeps a box above a place in the world while the camera moves.</summary>
[Order(1000)]       // after the camera, or the box would lag a frame behind
public sealed class Pinned : Component
{
    public Camera? Eye { get; set; }
    public Vector3 Place { get; set; }

    /// <summary>The offset from that place to the box's pivot, on the canvas.</summary>
    public Vector2 Shift { get; set; }

    /// <summary>Moves the box now, for the state in which a screen opens.</summary>
    public void Follow()
    {
        if (!Eye.IsAlive()) return;
        var box = Owner.Require<Box>();
        var seen = Eye.ToScreen(Place);
        box.AnchorMin = box.AnchorMax = Vector2.Zero;
        box.AnchoredPosition = Owner.FindAbove<Canvas>()!.FromWindow(new(seen.X, seen.Y)) + Shift;
    }

    protected override void OnAfterFrame() => Follow();
}
