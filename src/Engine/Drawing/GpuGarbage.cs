using System.Collections.Concurrent;
using Raylib_cs;

namespace Engine;

/// <summary>
/// The deletion queue for what only the graphics card holds any more. Only the window's thread may free it, while finalizers run on their own.
/// Raylib has one window at a time, so one list for all is right. What belonged to a window that has closed went with it, and the next
/// window gives the same numbers to things of its own.
/// </summary>
internal static class GpuGarbage
{
    private static readonly ConcurrentQueue<(uint Id, int Window)> s_textures = new(), s_framebuffers = new();

    /// <summary>The number of the window that is open. Everything on the graphics card remembers its own.</summary>
    public static int Window { get; private set; }

    public static void AddTexture(uint id, int window) => s_textures.Enqueue((id, window));
    public static void AddFramebuffer(uint id, int window) => s_framebuffers.Enqueue((id, window));

    /// <summary>Another window has opened.</summary>
    public static void BeginWindow() => Window++;

    /// <summary>To be called after each picture.</summary>
    public static void Free()
    {
        while (s_framebuffers.TryDequeue(out var buffer))
            if (buffer.Window == Window) Rlgl.UnloadFramebuffer(buffer.Id);
        while (s_textures.TryDequeue(out var texture))
            if (texture.Window == Window) Rlgl.UnloadTexture(texture.Id);
    }
}
