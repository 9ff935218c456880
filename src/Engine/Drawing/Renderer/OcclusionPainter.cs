using System.Numerics;
using Raylib_cs;

namespace Engine;

/// <summary>Ambient occlusion: less light of the sky reaches corners, so things are seen to stand on the ground and not over it.</summary>
internal sealed class OcclusionPainter(Resources resources, int quality) : IDisposable
{
    /// <summary>Without it corners are as bright as the rest.</summary>
    public const string Shader = "occlusion";

    private const int k_smaller = 2;
    private static readonly Vector4 s_shade = new(0.09f, 0.05f, 0.2f, 0.9f);

    private readonly ShaderProgram m_look = new(resources, "screen.vs", $"{Shader}.fs", quality), m_lay = new(resources, "screen.vs", "occluded.fs", quality);
    private readonly Film m_hidden = new(isOfDepths: false);
    private readonly ScreenTriangle m_triangle = new();

    /// <summary>Changes what has been painted on the canvas so far.</summary>
    public void Draw(in View view, WorldCanvas canvas, Film depths, PictureStatistics statistics)
    {
        int width = (int)canvas.Size.X, height = (int)canvas.Size.Y;
        m_hidden.Fit(width / k_smaller, height / k_smaller);
        m_hidden.Begin();
        m_triangle.Begin();
        m_look.Use();
        m_look.SetTexture("depths", 0, depths.Texture);
        m_look.Set("lens", view.Lens);
        m_look.Set("slope", view.Slope);
        m_triangle.Draw();
        canvas.Begin(width, height);
        Lay(depths, view.Lens);
        m_triangle.End();
        statistics.DrawCalls += 2;
    }

    public void Dispose()
    {
        m_look.Dispose();
        m_lay.Dispose();
        m_hidden.Dispose();
        m_triangle.Dispose();
    }

    private void Lay(Film depths, Vector2 lens)
    {
        m_lay.Use();
        m_lay.SetTexture("depths", 0, depths.Texture);
        m_lay.SetTexture("hidden", 1, m_hidden.Texture);
        m_lay.Set("lens", lens);
        m_lay.Set("shade", [s_shade]);
        Rlgl.DisableDepthMask();
        Rlgl.EnableColorBlend();
        m_triangle.Draw();
        Rlgl.DisableColorBlend();
        Rlgl.EnableDepthMask();
    }
}
