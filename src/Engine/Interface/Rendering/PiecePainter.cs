/*
 * Turns a finished PieceList into draw calls. The constructor records the corner layout and one
 * fixed list of indices in a vertex array, which every later Draw uses again. Draw first has Fill
 * copy the corners of all groups into one buffer, then walks the groups in the same order, so a
 * running index is enough to find each group's share. Between groups it switches clip, texture and
 * sharpness as the group's look asks.
 */
using System.Numerics;
using System.Runtime.InteropServices;
using Raylib_cs;
using static Engine.VertexLayout;
using static Raylib_cs.Raylib;

namespace Engine;

/// <summary>Sends an interface to the graphics card: all corners at once, then a call for each group.</summary>
internal sealed unsafe class PiecePainter
{
    private readonly Atlas m_atlas;
    private readonly ShaderProgram m_shader;
    private readonly uint m_array = Rlgl.LoadVertexArray();
    private readonly FreshBuffer m_buffer = new();

    public PiecePainter(ShaderPair shaders, Atlas atlas)
    {
        m_atlas = atlas;
        m_shader = new ShaderProgram(shaders);
        Rlgl.EnableVertexArray(m_array);
        Rlgl.EnableVertexBuffer(m_buffer.Id);
        // The offsets follow the fields of PieceCorner: position at 0, texture at 8, colour at 16.
        // Reordering those fields means changing these too.
        Describe<PieceCorner>(0, 2, Floats, 0);
        Describe<PieceCorner>(1, 2, Floats, 8);
        Describe<PieceCorner>(2, 4, Bytes, 16);
        ReadOnlySpan<int> triangles = [0, 1, 2, 0, 2, 3];
        // Six indices for each four corners, two triangles that share a diagonal. Index 7 gives 7
        // / 6 * 4 + 1 = 5, the second corner of the second piece. The largest is 65,535, which
        // just fits a ushort.
        ushort[] order = new ushort[PieceList.Most / 4 * 6];
        for (int i = 0; i < order.Length; i++) order[i] = (ushort)(i / 6 * 4 + triangles[i % 6]);
        // The vertex array must still be bound here, as it remembers the index buffer bound to it.
        fixed (ushort* data = order) _ = Rlgl.LoadVertexBufferElement(data, order.Length * sizeof(ushort), false);
        Rlgl.DisableVertexArray();
    }

    public static ShaderPair ReadShaders(Resources resources) => ShaderPair.Read(resources, "interface.vs", "interface.fs", quality: 0);

    public void Draw(PieceList pieces, in Surface surface, PictureStatistics statistics)
    {
        if (pieces.Groups.IsEmpty) return;
        BeginBlendMode(BlendMode.AlphaPremultiply);
        Fill(pieces);
        Rect? clip = null;
        int first = 0;
        foreach (var group in pieces.Groups)
        {
            var look = group.Look;
            // Clip starts as null, so leading groups without one leave the scissor test alone.
            if (look.Clip != clip) Clip(clip = look.Clip, surface);
            uint texture = look.Texture?.ForDrawing().Id ?? m_atlas.Texture;
            if (look.Texture == null) m_atlas.Sharpen(look.IsSharp);
            m_shader.Use();
            Rlgl.EnableVertexArray(m_array);
            Rlgl.EnableTexture(texture);
            // Counted in indices, not corners: 8 corners make 12 indices, or 4 triangles.
            int count = group.Corners.Count / 4 * 6;
            Rlgl.DrawVertexArrayElements(first, count, null);
            first += count;
            statistics.Count(Drawn.Interface, calls: 1, group.Corners.Count, count / 3);
        }
        if (clip != null) Rlgl.DisableScissorTest();
        Rlgl.DisableTexture();
        Rlgl.DisableVertexArray();
        Rlgl.DisableShader();
        EndBlendMode();
    }

    // In pixels from the lower left. Raylib's own function counts in points, which a Mac may have half as many of.
    private static void Clip(Rect? clip, in Surface surface)
    {
        if (clip is not { } area)
        {
            Rlgl.DisableScissorTest();
            return;
        }
        // The canvas has y up and ToWindow turns it down, so the upper left corner comes from the
        // smallest x and the largest y.
        var min = surface.ToWindow(new Vector2(area.Min.X, area.Max.Y));
        var max = surface.ToWindow(new Vector2(area.Max.X, area.Min.Y));
        int left = (int)MathF.Round(min.X), top = (int)MathF.Round(min.Y), width = (int)MathF.Round(max.X - min.X), height = (int)MathF.Round(max.Y - min.Y);
        Rlgl.EnableScissorTest();
        // The scissor counts from the bottom: in a window 600 high, a top of 100 and a height of
        // 50 give 450.
        Rlgl.Scissor(left, (int)surface.Window.Y - top - height, width, height);
    }

    private void Fill(PieceList pieces)
    {
        m_buffer.MakeRoom(pieces.CornerCount * sizeof(PieceCorner));
        int offset = 0;
        foreach (var group in pieces.Groups)
            fixed (PieceCorner* data = CollectionsMarshal.AsSpan(group.Corners))
            {
                int size = group.Corners.Count * sizeof(PieceCorner);
                // Offsets are in bytes and groups lie without gaps, which Draw relies on when it
                // adds up its indices.
                Rlgl.UpdateVertexBuffer(m_buffer.Id, data, size, offset);
                offset += size;
            }
    }
}
