using System.Numerics;
using Raylib_cs;

namespace Engine;

/// <summary>Depth of field: blurs what a camera has out of focus, at a quarter of the size, and lays it behind what is sharp.</summary>
internal sealed class FocusPainter(Resources resources, int quality) : IDisposable
{
    /// <summary>Without it nothing is drawn out of focus.</summary>
    public const string Shader = "focus";

    private const int k_smaller = 4, k_rounds = 2;
    private const float k_usualHeight = 720;

    private readonly ShaderProgram m_choose = new(resources, "screen.vs", "blurred.fs", quality), m_spread = new(resources, "screen.vs", "spread.fs", quality),
        m_finish = new(resources, "screen.vs", $"{Shader}.fs", quality);
    private readonly Film m_sharp = new(isOfDepths: false), m_soft = new(isOfDepths: false), m_between = new(isOfDepths: false),
        m_depths = new(isOfDepths: true);
    private readonly uint m_nothing = Rlgl.LoadVertexArray();

    /// <summary>Changes what has been painted on the canvas.</summary>
    public void Draw(WorldCanvas canvas, Camera camera, PictureStatistics statistics)
    {
        int width = (int)canvas.Size.X;
        int height = (int)canvas.Size.Y;
        m_soft.Fit(width / k_smaller, height / k_smaller);
        m_between.Fit(width / k_smaller, height / k_smaller);
        TakePicture(canvas);
        Rlgl.DisableDepthTest();
        Rlgl.EnableVertexArray(m_nothing);
        Choose(camera);
        for (int round = 1; round <= k_rounds; round++) Spread(camera.Blur.Size * height / k_usualHeight / k_smaller * round / k_rounds);
        Rlgl.EnableDepthTest();
        canvas.Begin(width, height);
        Rlgl.Viewport(0, 0, width, height);
        Finish(camera);
        statistics.DrawCalls += (camera.Blur.Whole > 0 ? 3 : 2) + 2 * k_rounds;
    }

    public void Dispose()
    {
        m_choose.Dispose();
        m_spread.Dispose();
        m_finish.Dispose();
        m_sharp.Dispose();
        m_soft.Dispose();
        m_between.Dispose();
        m_depths.Dispose();
        Rlgl.UnloadVertexArray(m_nothing);
    }

    // Smooth edges can't be made smaller while they are copied.
    private void TakePicture(WorldCanvas canvas)
    {
        var size = canvas.IsSmooth ? canvas.Size : m_soft.Size;
        m_sharp.Fit((int)size.X, (int)size.Y);
        m_depths.Fit((int)size.X, (int)size.Y);
        canvas.CopyTo(m_sharp);
        canvas.CopyTo(m_depths);
    }

    private void Choose(Camera camera)
    {
        m_soft.Begin();
        m_choose.Use();
        m_choose.SetTexture("sharp", 0, m_sharp.Texture);
        m_choose.SetTexture("depths", 1, m_depths.Texture);
        m_choose.Set("lens", new Vector2(camera.Near, camera.Far));
        m_choose.Set("focus", new Vector3(camera.Blur.Start, camera.Blur.End, camera.Blur.Whole));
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

    // What is everywhere comes and goes over the sharp things; otherwise their thin parts would drown in the blur behind them.
    private void Finish(Camera camera)
    {
        m_finish.Use();
        m_finish.SetTexture("soft", 0, m_soft.Texture);
        Rlgl.DisableDepthMask();
        Rlgl.EnableColorBlend();
        Lay(DepthOf(camera.Blur.Start, camera), 1);
        if (camera.Blur.Whole > 0) Lay(-1, camera.Blur.Whole);
        Rlgl.DisableColorBlend();
        Rlgl.EnableDepthMask();
    }

    private void Lay(float depth, float share)
    {
        m_finish.Set("depth", depth);
        m_finish.Set("share", share);
        DrawAll();
    }

    /// <summary>What the depth test makes of a distance, from -1 to 1.</summary>
    private static float DepthOf(float distance, Camera camera) =>
        (camera.Far + camera.Near - 2 * camera.Far * camera.Near / distance) / (camera.Far - camera.Near);

    private static void DrawAll() => Rlgl.DrawVertexArray(0, 3);
}
