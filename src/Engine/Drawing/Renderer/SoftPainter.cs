/*
 * Draws a whole SoftMesh with a single call, blended over the picture. The constructor ties the
 * layout of SoftVertex to one vertex array and buffer; Draw refills that buffer, picks a shader by
 * whether depths are given, and puts culling, depth writing and blending back afterwards. The
 * mesh's order decides what covers what.
 */
using Raylib_cs;
using static Engine.VertexLayout;

namespace Engine;

/// <summary>The pass for transparent effects, which have no hard surface: shadows on the ground, tracks, trails, smoke.</summary>
internal sealed class SoftPainter : IDisposable
{
    private const int k_depthSlot = 1;

    private readonly ShaderProgram m_plain;
    private readonly ShaderProgram? m_fading;
    private readonly uint m_array = Rlgl.LoadVertexArray();
    private readonly FreshBuffer m_buffer = new();

    public SoftPainter(Resources resources, int quality)
    {
        m_plain = new(resources, "soft.vs", "soft.fs", quality);
        if (quality > 0) m_fading = new(resources, "soft.vs", "fading.fs", quality);
        Rlgl.EnableVertexArray(m_array);
        Rlgl.EnableVertexBuffer(m_buffer.Id);
        // The offsets are bytes in SoftVertex: the position takes 12 and the colour 16, so the rim
        // starts at 28. They must change together with its fields.
        Describe<SoftVertex>(0, 3, Floats, 0);
        Describe<SoftVertex>(1, 4, Floats, 12);
        Describe<SoftVertex>(2, 4, Floats, 28);
        Rlgl.DisableVertexArray();
    }

    /// <param name="depths">Of what is solid, to fade before it. None: it ends there.</param>
    public void Draw(SoftMesh mesh, in View view, PictureStatistics statistics, Film? depths = null)
    {
        if (mesh.Count == 0) return;
        Rlgl.SetBlendMode(BlendMode.AlphaPremultiply);      // forgets which buffer and shader are in use
        Rlgl.EnableVertexArray(m_array);
        m_buffer.Fill(mesh.Corners);
        // The fading shader exists only above quality 0, so depths may be given only there.
        var shader = depths == null ? m_plain : m_fading!;
        shader.Use();
        shader.Set("toPicture", view.Matrix);
        if (depths != null)
        {
            shader.SetTexture("depths", k_depthSlot, depths.Texture);
            shader.Set("lens", view.Lens);
        }
        Rlgl.EnableColorBlend();
        // Effects are tested against depth but leave none, or they would cut holes into those
        // drawn after them.
        Rlgl.DisableDepthMask();
        Rlgl.DisableBackfaceCulling();
        Rlgl.DrawVertexArray(0, mesh.Count);
        Rlgl.EnableBackfaceCulling();
        Rlgl.EnableDepthMask();
        Rlgl.SetBlendMode(BlendMode.Alpha);
        Rlgl.DisableColorBlend();
        statistics.Count(Drawn.Effects, calls: 1, mesh.Count, mesh.Count / 3);
    }

    public void Dispose()
    {
        m_plain.Dispose();
        m_fading?.Dispose();
        Rlgl.UnloadVertexArray(m_array);
        m_buffer.Dispose();
    }
}
