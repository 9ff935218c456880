using System.Numerics;
using Raylib_cs;

namespace Engine;

/// <summary>
/// Softens and pales what lies behind something that must be found at once. It works on a part of the picture only, and at a quarter of its size.
/// </summary>
internal sealed class ClearingPainter(Resources resources, int quality) : IDisposable
{
    /// <summary>Without it the land is equally clear everywhere.</summary>
    public const string Shader = "clearing";

    private const int k_smaller = 4;

    private readonly ShaderProgram m_choose = new(resources, "screen.vs", "blurred.fs", quality), m_lay = new(resources, "screen.vs", $"{Shader}.fs", quality);
    private readonly Film m_sharp = new(isOfDepths: false), m_soft = new(isOfDepths: false);
    private readonly ScreenTriangle m_triangle = new();

    /// <summary>Changes what has been painted on the canvas so far.</summary>
    public void Draw(in Clearing clearing, in View view, Color air, WorldCanvas canvas, Film depths, PictureStatistics statistics)
    {
        var seen = Vector4.Transform(new Vector4(clearing.Middle, 1), view.Matrix);
        if (seen.W < view.Lens.X) return;
        var middle = (new Vector2(seen.X, seen.Y) / seen.W + Vector2.One) / 2;
        var reach = new Vector2(clearing.Reach) / (2 * seen.W * view.Slope);
        Vector2 low = Vector2.Clamp(middle - reach, Vector2.Zero, Vector2.One), high = Vector2.Clamp(middle + reach, Vector2.Zero, Vector2.One);
        if (low.X == high.X || low.Y == high.Y) return;

        float distance = clearing.Middle.Z - view.Eye.Z;
        var way = view.WayAlong(Vector3.UnitZ);
        Rlgl.EnableScissorTest();
        Take(canvas, low, high);
        m_triangle.Begin();
        Choose(depths, view.Lens, new Vector2(distance + clearing.Start, distance + clearing.End), way, low, high);
        m_triangle.End();
        canvas.Begin((int)canvas.Size.X, (int)canvas.Size.Y);
        Cut(canvas.Size, low, high);
        m_lay.Use();
        m_lay.Set("strength", clearing.Strength);
        Lay(middle, reach, view.PlaneAt(distance + clearing.Start, way), air);
        Rlgl.DisableScissorTest();
        statistics.DrawCalls += 2;
    }

    public void Dispose()
    {
        m_choose.Dispose();
        m_lay.Dispose();
        m_sharp.Dispose();
        m_soft.Dispose();
        m_triangle.Dispose();
    }

    private static void Cut(Vector2 size, Vector2 low, Vector2 high)
    {
        Vector2 from = low * size, to = high * size;
        Rlgl.Scissor((int)from.X, (int)from.Y, (int)(to.X - from.X) + 1, (int)(to.Y - from.Y) + 1);
    }

    private void Take(WorldCanvas canvas, Vector2 low, Vector2 high)
    {
        int width = (int)canvas.Size.X, height = (int)canvas.Size.Y;
        m_sharp.Fit(width, height);
        m_soft.Fit(width / k_smaller, height / k_smaller);
        Cut(m_sharp.Size, low, high);
        canvas.CopyTo(m_sharp);
    }

    private void Choose(Film depths, Vector2 lens, Vector2 focus, Vector3 way, Vector2 low, Vector2 high)
    {
        m_soft.Begin();
        Cut(m_soft.Size, low, high);
        m_choose.Use();
        m_choose.SetTexture("sharp", 0, m_sharp.Texture);
        m_choose.SetTexture("depths", 1, depths.Texture);
        m_choose.Set("lens", lens);
        m_choose.Set("focus", focus);
        m_choose.Set("way", way);
        m_triangle.Draw();
    }

    /// <param name="edge">What lies before it stays as it is: a plane, as the depth test reads it.</param>
    private void Lay(Vector2 middle, Vector2 reach, Vector3 edge, Color air)
    {
        m_lay.SetTexture("soft", 0, m_soft.Texture);
        m_lay.Set("middle", middle);
        m_lay.Set("reach", reach);
        m_lay.Set("depth", edge);
        m_lay.Set("air", air);
        Rlgl.DisableDepthMask();
        Rlgl.EnableColorBlend();
        m_triangle.Draw();
        Rlgl.DisableColorBlend();
        Rlgl.EnableDepthMask();
    }
}
