using System.Numerics;

namespace Engine;

/// <summary>
/// Interface scaling, the canvas as the window shows it: the reference size always fits, and what the window has more of, the canvas
/// has too.
/// </summary>
internal readonly struct Surface(Vector2 window)
{
    /// <summary>Pixels for each unit of the canvas.</summary>
    public float Scale { get; } = MathF.Min(window.X / Canvas.ReferenceSize.X, window.Y / Canvas.ReferenceSize.Y);

    /// <summary>In pixels.</summary>
    public Vector2 Window { get; } = window;

    public Vector2 Size => Window / Scale;

    public Vector2 ToWindow(Vector2 onCanvas) => new(onCanvas.X * Scale, Window.Y - onCanvas.Y * Scale);

    public Vector2 ToCanvas(Vector2 inWindow) => new Vector2(inWindow.X, Window.Y - inWindow.Y) / Scale;
}
