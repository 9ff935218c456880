using System.Numerics;
using Raylib_cs;

namespace Engine;

/// <summary>Depth of field: blurs what a camera has out of focus, at a quarter of the size, and lays it behind what is sharp.</summary>
internal sealed class FocusPainter(Resources resources, int quality) : IDisposable
{
    private const int k_smaller = 4, k_rounds = 2;
    private const float k_usualHeight = 720;

    private readonly ShaderProgram m_choose = new(resources, "screen.vs", "blurred.fs", quality), m_spread = new(resources, "screen.vs", "spread.fs", quality),
        m_finish = new(resources, "screen.vs", "focus.fs", quality);
    private readonly Film m_sharp = new(isOfDepths: false), m_soft = new(isOfDepths: false), m_between = new(isOfDepths: false);
    private readonly uint m_nothing = Rlgl.LoadVertexArray();

    /// <param name="framebuffer">Takes the finished picture.</param>
    public void Draw(WorldCanvas canvas, Film depths, Camera camera, uint framebuffer, PictureStatistics statistics)
    {
        var (width, height) = ((int)depths.Size.X, (int)depths.Size.Y);
        m_sharp.Fit(width, height);
        m_soft.Fit(width / k_smaller, height / k_smaller);
        m_between.Fit(width / k_smaller, height / k_smaller);
        canvas.CopyTo(m_sharp.Framebuffer);
        Rlgl.DisableDepthTest();
        Rlgl.EnableVertexArray(m_nothing);
        Choose(depths, camera);
        for (int round = 1; round <= k_rounds; round++) Spread(camera.Blur.Size * height / k_usualHeight / k_smaller * round / k_rounds);
        if (framebuffer == 0) Rlgl.DisableFramebuffer();
        else Rlgl.EnableFramebuffer(framebuffer);
        Rlgl.Viewport(0, 0, width, height);
        Finish(depths, camera);
        Rlgl.EnableDepthTest();
        statistics.DrawCalls += 2 + 2 * k_rounds;
    }

    public void Dispose()
    {
        m_choose.Dispose();
        m_spread.Dispose();
        m_finish.Dispose();
        m_sharp.Dispose();
        m_soft.Dispose();
        m_between.Dispose();
        Rlgl.UnloadVertexArray(m_nothing);
    }

    private void Choose(Film depths, Camera camera)
    {
        m_soft.Begin();
        SetFocus(m_choose, depths, camera);
        DrawAll();
    }

    private void Spread(float distance)
    {
        m_spread.Use();
        Spread(m_soft, m_between, new Vector2(distance, 0));
        Spread(m_between, m_soft, new Vector2(0, distance));
    }

    private void Spread(Film from, Film to, Vector2 way)
    {
        to.Begin();
        m_spread.SetTexture("image", 0, from.Texture);
        m_spread.Set("way", way / from.Size);
        DrawAll();
    }

    private void Finish(Film depths, Camera camera)
    {
        SetFocus(m_finish, depths, camera);
        m_finish.SetTexture("soft", 2, m_soft.Texture);
        DrawAll();
    }

    private void SetFocus(ShaderProgram shader, Film depths, Camera camera)
    {
        shader.Use();
        shader.SetTexture("sharp", 0, m_sharp.Texture);
        shader.SetTexture("depths", 1, depths.Texture);
        shader.Set("lens", new Vector2(camera.Near, camera.Far));
        shader.Set("focus", new Vector3(camera.Blur.Start, camera.Blur.End, camera.Blur.Whole));
    }

    private static void DrawAll() => Rlgl.DrawVertexArray(0, 3);
}
