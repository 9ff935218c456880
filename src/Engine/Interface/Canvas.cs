using System.Numerics;

namespace Engine;

/// <summary>
/// What is drawn together. The outermost one covers the window; one below another can be hidden or raised on its own.
/// Disabled, it is neither drawn nor hit nor walked through, while its objects stay active.
/// </summary>
[Order(-900)]
public sealed class Canvas : Component
{
    /// <summary>Screens are laid out for this size. A wider or taller window shows more, never less.</summary>
    public static readonly Vector2 ReferenceSize = new(1280, 720);

    private Vector2 m_fittedTo;

    /// <summary>Higher ones lie on top. None: in its place in the canvas above it, or at 0 when it is the outermost.</summary>
    public int? Order
    {
        get;
        set
        {
            field = value;
            World.Own<CanvasOrder>().Forget();
        }
    }

    public Box Box => Owner.GetOrAdd<Box>();

    public bool IsOutermost => Owner.Parent?.FindAbove<Canvas>() == null;

    /// <summary>From pixels of the window, as <see cref="Input.Pointer"/> has them.</summary>
    public Vector2 FromWindow(Vector2 pixels) => new Surface(World.Screen.Size).ToCanvas(pixels);

    internal override void RunningChanged() => World.Own<CanvasOrder>().Forget();

    protected override void OnCreated() => Fit();
    protected override void OnEnabled() => Fit();

    protected override void OnFrame()
    {
        if (m_fittedTo != World.Screen.Size) Fit();
    }

    private protected override void OnPlaceInTreeChanged(bool keptPlaceInWorld) => Fit();

    private void Fit()
    {
        m_fittedTo = World.Screen.Size;
        if (!IsOutermost) return;
        var size = new Surface(m_fittedTo).Size;
        Box.AnchorMin = Vector2.Zero;
        Box.AnchorMax = Vector2.Zero;
        Box.SizeDelta = size;
        Owner.Position = new Vector3(size * Box.Pivot, 0);
    }
}
