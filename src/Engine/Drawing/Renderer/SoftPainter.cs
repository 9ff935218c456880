using Raylib_cs;
using static Engine.VertexLayout;

namespace Engine;

/// <summary>The pass for transparent effects, which have no hard surface: shadows on the ground, tracks, trails, smoke.</summary>
internal sealed unsafe class SoftPainter(Resources resources, int quality) : IDisposable
{
    private const int k_depthSlot = 1;

    private readonly ShaderProgram m_plain = new(resources, "soft.vs", "soft.fs", quality);
    private readonly ShaderProgram? m_fading = quality == 0 ? null : new(resources, "soft.vs", "fading.fs", quality);
    private readonly uint m_array = Rlgl.LoadVertexArray();
    private uint m_buffer;
    private int m_room;

    /// <param name="depths">Of what is solid, to fade before it. None: it ends there.</param>
    public void Draw(SoftMesh mesh, in View view, PictureStatistics statistics, Film? depths = null)
    {
        if (mesh.Count == 0) return;
        Rlgl.EnableVertexArray(m_array);
        Fill(mesh.Corners);
        var shader = depths == null ? m_plain : m_fading!;
        shader.Use();
        shader.Set("toPicture", view.Matrix);
        if (depths != null)
        {
            shader.SetTexture("depths", k_depthSlot, depths.Texture);
            shader.Set("lens", view.Lens);
        }
        Rlgl.EnableColorBlend();
        Rlgl.DisableDepthMask();
        Rlgl.DisableBackfaceCulling();
        Rlgl.DrawVertexArray(0, mesh.Count);
        Rlgl.EnableBackfaceCulling();
        Rlgl.EnableDepthMask();
        Rlgl.DisableColorBlend();
        statistics.DrawCalls++;
        statistics.Triangles += mesh.Count / 3;
    }

    public void Dispose()
    {
        m_plain.Dispose();
        m_fading?.Dispose();
        Rlgl.UnloadVertexArray(m_array);
        Rlgl.UnloadVertexBuffer(m_buffer);
    }

    private void Fill(ReadOnlySpan<SoftVertex> corners)
    {
        fixed (SoftVertex* data = corners)
        {
            if (corners.Length <= m_room) Rlgl.UpdateVertexBuffer(m_buffer, data, corners.Length * sizeof(SoftVertex), 0);
            else
            {
                if (m_buffer != 0) Rlgl.UnloadVertexBuffer(m_buffer);
                m_buffer = Rlgl.LoadVertexBuffer(data, corners.Length * sizeof(SoftVertex), true);
                m_room = corners.Length;
                Describe<SoftVertex>(0, 3, Floats, 0);
                Describe<SoftVertex>(1, 4, Floats, 12);
                Describe<SoftVertex>(2, 4, Floats, 28);
            }
        }
    }
}
