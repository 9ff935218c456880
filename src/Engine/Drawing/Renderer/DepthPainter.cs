/*
 * Runs a shader that reads the depths from a film and draws into whatever framebuffer is bound, so
 * the caller must first copy the depths and bind its canvas again, as Easel.TakeDepths does.
 */
using System.Numerics;

namespace Engine;

/// <summary>Paints over a finished picture how far away everything in it is.</summary>
internal sealed class DepthPainter(Resources resources, int quality) : IDisposable
{
    private readonly ShaderProgram m_shader = new(resources, "screen.vs", "distance.fs", quality);
    private readonly ScreenTriangle m_triangle = new();

    public void Draw(Film depths, Camera camera)
    {
        m_triangle.Begin();
        m_shader.Use();
        m_shader.SetTexture("depths", 0, depths.Texture);
        m_shader.Set("lens", new Vector2(camera.Near, camera.Far));
        // Stripes gives 1, any other view 0; Easel doesn't call this for None.
        m_shader.Set("striped", camera.DepthView == DepthView.Stripes ? 1 : 0);
        m_triangle.Draw();
        m_triangle.End();
    }

    public void Dispose()
    {
        m_shader.Dispose();
        m_triangle.Dispose();
    }
}
