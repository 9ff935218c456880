using System.Collections.Concurrent;
using System.Numerics;

namespace Engine;

/// <summary>
/// Each press and release of a mouse button, in order, as the system tells the open window. Raylib only says which buttons are held after the last of
/// them. So it misses what begins and ends between two pictures: a tap on a touchpad, or any click while the machine draws slowly.
/// </summary>
internal abstract class WindowClicks : IDisposable
{
    private readonly ConcurrentQueue<Click> m_clicks = new();

    public static WindowClicks Watch() =>
        OperatingSystem.IsWindows() ? new WindowsClicks() : OperatingSystem.IsMacOS() ? new MacClicks() : new LinuxClicks();

    /// <summary>The next one since the last question.</summary>
    public bool TryTake(out Click click) => m_clicks.TryDequeue(out click);

    public abstract void Dispose();

    protected void Add(Key button, bool isDown, Vector2 place) => m_clicks.Enqueue(new Click(button, isDown, place));
}

/// <param name="Place">In pixels of the window. By the time of the next picture the pointer may be elsewhere.</param>
internal readonly record struct Click(Key Button, bool IsDown, Vector2 Place);
