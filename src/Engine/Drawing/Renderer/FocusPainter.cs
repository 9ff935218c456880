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
    private readonly Film m_sharp = new(isOfDepths: false), m_soft = new(isOfDepths: false), m_between = new(isOfDepths: false);
    private readonly ScreenTriangle m_triangle = new();

    /// <summary>Changes what has been painted on the canvas so far: all that lies behind the focus.</summary>
    public void DrawBehind(in Blur blur, in View view, WorldCanvas canvas, Film depths, PictureStatistics statistics)
    {
        // From the middle of the picture to its right and upper edge, what a unit ahead of the camera counts.
        var way = blur.Way == default ? Vector3.UnitZ
            : new Vector3(Vector3.Dot(blur.Way, view.Right) * view.Slope.X, Vector3.Dot(blur.Way, view.Up) * view.Slope.Y, Vector3.Dot(blur.Way, view.Forward));
        if (view.IsFlipped) way.Y = -way.Y;
        float near = view.Lens.X, far = view.Lens.Y, pull = 2 * far * near / (far - near) / blur.Start;
        var edge = new Vector3(0, 0, (far + near) / (far - near)) - way * pull;
        Draw(canvas, depths, view.Lens, new Vector2(blur.Start, blur.End), way, blur.Size, edge, blur.Strength);
        statistics.CountWhole(2 + 2 * k_rounds);
    }

    /// <summary>Changes the finished picture: all of it.</summary>
    public void DrawWhole(in Blur blur, in View view, WorldCanvas canvas, Film depths, PictureStatistics statistics)
    {
        Draw(canvas, depths, view.Lens, new Vector2(-1, 0), Vector3.UnitZ, blur.WholeSize, edge: -Vector3.UnitZ, blur.Whole);
        statistics.CountWhole(2 + 2 * k_rounds);
    }

    public void Dispose()
    {
        foreach (var part in (ReadOnlySpan<IDisposable>)[m_choose, m_spread, m_finish, m_sharp, m_soft, m_between, m_triangle]) part.Dispose();
    }

    /// <param name="focus">From where to where the blur grows.</param>
    /// <param name="way">In which direction, as the shader reads it.</param>
    /// <param name="size">In pixels of a picture of the usual height.</param>
    /// <param name="edge">What lies before it stays as it is: a plane, as the depth test reads it.</param>
    private void Draw(WorldCanvas canvas, Film depths, Vector2 lens, Vector2 focus, Vector3 way, float size, Vector3 edge, float share)
    {
        int width = (int)canvas.Size.X, height = (int)canvas.Size.Y;
        m_sharp.Fit(width, height);
        m_soft.Fit(width / k_smaller, height / k_smaller);
        m_between.Fit(width / k_smaller, height / k_smaller);
        canvas.CopyTo(m_sharp);
        m_triangle.Begin();
        Choose(depths, lens, focus, way);
        for (int round = 1; round <= k_rounds; round++) Spread(size * height / k_usualHeight / k_smaller * round / k_rounds);
        m_triangle.End();
        canvas.Begin(width, height);
        Lay(edge, share);
    }

    private void Choose(Film depths, Vector2 lens, Vector2 focus, Vector3 way)
    {
        m_soft.Begin();
        m_choose.Use();
        m_choose.SetTexture("sharp", 0, m_sharp.Texture);
        m_choose.SetTexture("depths", 1, depths.Texture);
        m_choose.Set("lens", lens);
        m_choose.Set("focus", focus);
        m_choose.Set("way", way);
        m_triangle.Draw();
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
        m_triangle.Draw();
    }

    private void Lay(Vector3 edge, float share)
    {
        m_finish.Use();
        m_finish.SetTexture("soft", 0, m_soft.Texture);
        m_finish.Set("depth", edge);
        m_finish.Set("share", share);
        Rlgl.DisableDepthMask();
        Rlgl.EnableColorBlend();
        m_triangle.Draw();
        Rlgl.DisableColorBlend();
        Rlgl.EnableDepthMask();
    }
}
