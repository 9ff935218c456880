using Raylib_cs;

namespace Engine;

/// <summary>
/// Vertices that are sent anew for each picture. They get new memory each time, as the graphics card may still draw the last pictures from the
/// old: a driver would otherwise have to copy that aside, or to wait for the card.
/// </summary>
internal sealed unsafe class FreshBuffer : IDisposable
{
    private const uint k_vertices = 0x8892, k_indices = 0x8893, k_drawnOnce = 0x88E0;

    private static readonly delegate* unmanaged<uint, nint, void*, uint, void> s_store =
        (delegate* unmanaged<uint, nint, void*, uint, void>)GraphicsCard.Find("glBufferData");

    public uint Id { get; } = Rlgl.LoadVertexBuffer(null, 0, true);

    public void Fill<T>(ReadOnlySpan<T> vertices) where T : unmanaged
    {
        fixed (T* data = vertices) Store(Id, data, vertices.Length * sizeof(T));
    }

    /// <summary>Empty room, to be filled in several pieces.</summary>
    public void MakeRoom(int bytes) => Store(Id, null, bytes);

    public void Dispose() => Rlgl.UnloadVertexBuffer(Id);

    /// <summary>The same for a buffer that was made elsewhere.</summary>
    public static void Store(uint buffer, void* data, int bytes)
    {
        Rlgl.EnableVertexBuffer(buffer);
        s_store(k_vertices, bytes, data, k_drawnOnce);
    }

    public static void StoreIndices(uint buffer, void* data, int bytes)
    {
        Rlgl.EnableVertexBufferElement(buffer);
        s_store(k_indices, bytes, data, k_drawnOnce);
    }
}
