/*
 * Draws the stains that one view sees, each with its own picture, from one shared buffer. Gather
 * comes first and fills two lists in the same order; Draw uploads the corners and walks through
 * the stains, taking each one's share of them. Draw relies on the lists of the latest Gather.
 */
using System.Runtime.InteropServices;
using Raylib_cs;
using static Engine.Gathering;
using static Engine.VertexLayout;

namespace Engine;

/// <summary>
/// Draws what lies flat on the ground. Only tracks have such things, so the shader is made there: the start of the game doesn't wait for it.
/// </summary>
internal sealed class StainPainter(Func<SurfaceShader> load) : IDisposable
{
    private readonly uint m_array = Rlgl.LoadVertexArray();
    private readonly FreshBuffer m_buffer = new();
    private readonly List<Stain> m_seen = [];
    private readonly List<StainCorner> m_corners = [];
    private SurfaceShader? m_shader;

    public SurfaceShader Shader => m_shader ??= Load();

    /// <summary>Whether there are any.</summary>
    public bool Gather(World world, in View view, LayerMask layers)
    {
        m_seen.Clear();
        m_corners.Clear();
        var all = world.FindAll<Stain>();
        for (int i = 0; i < all.Count; i++)
        {
            if (all[i] is not Stain { Picture: not null } stain || !IsSeen(stain, layers) || !view.Shows(stain.Middle, stain.Radius, out _)) continue;
            m_seen.Add(stain);
            // Must add exactly three corners for each triangle counted in TriangleCount, or Draw
            // would give the following stains the wrong corners.
            stain.AddTo(m_corners);
        }
        return m_seen.Count > 0;
    }

    /// <summary>Those that were gathered.</summary>
    public void Draw(PictureStatistics statistics)
    {
        Rlgl.EnableVertexArray(m_array);
        m_buffer.Fill<StainCorner>(CollectionsMarshal.AsSpan(m_corners));
        Shader.Use();
        Shader.SetLook(Look.Terrain);
        Rlgl.EnableColorBlend();
        Rlgl.DisableDepthMask();
        Rlgl.DisableBackfaceCulling();
        // Where the next stain's corners begin: after one of 10 triangles the second starts at 30.
        int first = 0;
        foreach (var stain in m_seen)
        {
            Shader.SetStain(stain.Picture!.ForDrawing().Id);
            Rlgl.DrawVertexArray(first, 3 * stain.TriangleCount);
            first += 3 * stain.TriangleCount;
            statistics.Count(Drawn.Effects, calls: 1, 3 * stain.TriangleCount, stain.TriangleCount);
        }
        Rlgl.EnableBackfaceCulling();
        Rlgl.EnableDepthMask();
        Rlgl.DisableColorBlend();
    }

    public void Dispose()
    {
        // Asks the field and not the property, which would load a shader just to dispose of it.
        m_shader?.Dispose();
        Rlgl.UnloadVertexArray(m_array);
        m_buffer.Dispose();
    }

    /// <summary>
    /// Runs at the first use of Shader and also describes the corners: 12 bytes of position, then
    /// two floats. Until then the array has no layout, so drawing has to go through Shader first.
    /// </summary>
    private SurfaceShader Load()
    {
        Rlgl.EnableVertexArray(m_array);
        Rlgl.EnableVertexBuffer(m_buffer.Id);
        Describe<StainCorner>(0, 3, Floats, 0);
        Describe<StainCorner>(1, 2, Floats, 12);
        return load();
    }
}
