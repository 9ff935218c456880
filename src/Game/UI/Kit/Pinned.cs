using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>Keeps a box over a place in the world, wherever the camera looks.</summary>
[Order(1000)]       // where the camera sees it now, not a frame ago
public sealed class Pinned : Component
{
    public Camera? Eye { get; set; }
    public Vector3 Place { get; set; }

    /// <summary>On the canvas, from the place to the box's pivot.</summary>
    public Vector2 Shift { get; set; }

    /// <summary>At once: for what a screen opens with.</summary>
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
