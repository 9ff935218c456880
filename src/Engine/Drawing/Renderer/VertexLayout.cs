using Raylib_cs;

namespace Engine;

/// <summary>Tells the graphics card where in its buffer the values of each vertex lie.</summary>
internal static unsafe class VertexLayout
{
    public const int Floats = 0x1406, Shorts = 0x1402, WholeShorts = 0x1403, Bytes = 0x1401;

    /// <param name="type">Shaders get whole numbers as shares of the largest.</param>
    public static void Describe<T>(uint place, int parts, int type, int offset) where T : unmanaged
    {
        Rlgl.EnableVertexAttribute(place);
        Rlgl.SetVertexAttribute(place, parts, type, type != Floats, sizeof(T), offset);
    }
}
