using System.Numerics;
using System.Runtime.InteropServices;
using Raylib_cs;
using static Engine.Gathering;
using static Engine.VertexLayout;

namespace Engine;

/// <summary>
/// Draws what lies flat on the ground, by multiplying the picture so far. To be called when all that is solid has been drawn. Only tracks have such things, so the
/// shader is made there: the start of the game doesn't wait for it.
/// </summary>
internal sealed class StainPainter(Resources resources, int quality) : IDisposable
{
    private const int k_ofPicture = 0x0306, k_ofStain = 0x0300, k_sum = 0x8006;

    private const float k_wet = 0.45f;      // the share of bright paint that shows on a wet road

    private readonly uint m_array = Rlgl.LoadVertexArray();
    private readonly FreshBuffer m_buffer = new();
    private readonly List<Stain> m_seen = [];
    private readonly List<StainCorner> m_corners = [];
    private ShaderProgram? m_shader;

    public void Draw(World world, in View view, LayerMask layers, Atmosphere atmosphere, PictureStatistics statistics)
    {
        Gather(world, view, layers);
        if (m_seen.Count == 0) return;
        var shader = m_shader ??= Load();
        Rlgl.SetBlendFactors(k_ofPicture, k_ofStain, k_sum);        // twice their product
        Rlgl.SetBlendMode(BlendMode.Custom);
        Rlgl.EnableVertexArray(m_array);
        m_buffer.Fill<StainCorner>(CollectionsMarshal.AsSpan(m_corners));
        shader.Use();
        shader.Set("toPicture", view.Matrix);
        shader.Set("eye", view.Eye);
        shader.Set("fog", new Vector2(atmosphere.Air.FogStart, atmosphere.Air.FogReach));
        shader.Set("paint", atmosphere.Weather == Weather.Rain ? k_wet : 1);
        Rlgl.EnableColorBlend();
        Rlgl.DisableDepthMask();
        Rlgl.DisableBackfaceCulling();
        DrawEach(shader, statistics);
        Rlgl.EnableBackfaceCulling();
        Rlgl.EnableDepthMask();
        Rlgl.SetBlendMode(BlendMode.Alpha);
        Rlgl.DisableColorBlend();
    }

    public void Dispose()
    {
        m_shader?.Dispose();
        Rlgl.UnloadVertexArray(m_array);
        m_buffer.Dispose();
    }

    private ShaderProgram Load()
    {
        Rlgl.EnableVertexArray(m_array);
        Rlgl.EnableVertexBuffer(m_buffer.Id);
        Describe<StainCorner>(0, 3, Floats, 0);
        Describe<StainCorner>(1, 2, Floats, 12);
        return new ShaderProgram(resources, "stain.vs", "stain.fs", quality);
    }

    private void Gather(World world, in View view, LayerMask layers)
    {
        m_seen.Clear();
        m_corners.Clear();
        var all = world.FindAll<Stain>();
        for (int i = 0; i < all.Count; i++)
        {
            if (all[i] is not Stain { Picture: not null } stain || !IsSeen(stain, layers) || !view.Shows(stain.Middle, stain.Radius, out _)) continue;
            m_seen.Add(stain);
            stain.AddTo(m_corners);
        }
    }

    private void DrawEach(ShaderProgram shader, PictureStatistics statistics)
    {
        int first = 0;
        foreach (var stain in m_seen)
        {
            shader.SetTexture("stain", 0, stain.Picture!.ForDrawing().Id);
            Rlgl.DrawVertexArray(first, 3 * stain.TriangleCount);
            first += 3 * stain.TriangleCount;
            statistics.DrawCalls++;
            statistics.Triangles += stain.TriangleCount;
        }
    }
}
