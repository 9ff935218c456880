using System.Collections.Concurrent;
using Raylib_cs;

namespace Engine;

/// <summary>
/// The deletion queue for what nobody holds any more but the graphics card. Only the window's thread may free it, while finalizers run on their own.
/// Raylib has one window for the whole process, so one list for all is right.
/// </summary>
internal static class GpuGarbage
{
    private static readonly ConcurrentQueue<uint> s_textures = new(), s_framebuffers = new();

    public static void AddTexture(uint id) => s_textures.Enqueue(id);
    public static void AddFramebuffer(uint id) => s_framebuffers.Enqueue(id);

    /// <summary>After each picture.</summary>
    public static void Free()
    {
        while (s_framebuffers.TryDequeue(out uint id)) Rlgl.UnloadFramebuffer(id);
        while (s_textures.TryDequeue(out uint id)) Rlgl.UnloadTexture(id);
    }
}
