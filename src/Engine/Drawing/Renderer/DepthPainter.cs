using System.Numerics;
using Raylib_cs;

namespace Engine;

/// <summary>Paints over a finished picture how far away everything in it is.</summary>
internal sealed class DepthPainter(Resources resources, int quality) : IDisposable
{
    private readonly ShaderProgram m_shader = new(resources, "screen.vs", "distance.fs", quality);
    private readonly uint m_nothing = Rlgl.LoadVertexArray();

    public void Draw(Film depths, Camera camera)
    {
        Rlgl.DisableDepthTest();
        Rlgl.EnableVertexArray(m_nothing);
        m_shader.Use();
        m_shader.SetTexture("depths", 0, depths.Texture);
        m_shader.Set("lens", new Vector2(camera.Near, camera.Far));
        m_shader.Set("striped", camera.DepthView == DepthView.Stripes ? 1 : 0);
        Rlgl.DrawVertexArray(0, 3);
        Rlgl.EnableDepthTest();
    }

    public void Dispose()
    {
        m_shader.Dispose();
        Rlgl.UnloadVertexArray(m_nothing);
    }
}
