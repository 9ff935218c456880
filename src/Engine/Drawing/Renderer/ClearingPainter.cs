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
        if (Area.Of(clearing, view) is not { IsEmpty: false } area) return;
        float distance = clearing.Middle.Z - view.Eye.Z;
        var way = view.WayAlong(Vector3.UnitZ);
        Rlgl.EnableScissorTest();
        Take(canvas, area);
        m_triangle.Begin();
        Choose(depths, view.Lens, new Vector2(distance + clearing.Start, distance + clearing.End), way, area);
        m_triangle.End();
        canvas.Begin((int)canvas.Size.X, (int)canvas.Size.Y);
        area.Cut(canvas.Size);
        Lay(area, view.PlaneAt(distance + clearing.Start, way), air, clearing.Strength);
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

    private void Take(WorldCanvas canvas, in Area area)
    {
        int width = (int)canvas.Size.X, height = (int)canvas.Size.Y;
        m_sharp.Fit(width, height);
        m_soft.Fit(width / k_smaller, height / k_smaller);
        area.Cut(m_sharp.Size);
        canvas.CopyTo(m_sharp);
    }

    private void Choose(Film depths, Vector2 lens, Vector2 focus, Vector3 way, in Area area)
    {
        m_soft.Begin();
        area.Cut(m_soft.Size);
        m_choose.Use();
        m_choose.SetTexture("sharp", 0, m_sharp.Texture);
        m_choose.SetTexture("depths", 1, depths.Texture);
        m_choose.Set("lens", lens);
        m_choose.Set("focus", focus);
        m_choose.Set("way", way);
        m_triangle.Draw();
    }

    /// <param name="edge">What lies before it stays as it is: a plane, as the depth test reads it.</param>
    private void Lay(in Area area, Vector3 edge, Color air, float strength)
    {
        m_lay.Use();
        m_lay.SetTexture("soft", 0, m_soft.Texture);
        m_lay.Set("middle", area.Middle);
        m_lay.Set("reach", area.Reach);
        m_lay.Set("strength", strength);
        m_lay.Set("depth", edge);
        m_lay.Set("air", air);
        Rlgl.DisableDepthMask();
        Rlgl.EnableColorBlend();
        m_triangle.Draw();
        Rlgl.DisableColorBlend();
        Rlgl.EnableDepthMask();
    }

    /// <summary>The part of the picture that changes, in shares of its size from the lower left.</summary>
    private readonly record struct Area(Vector2 Middle, Vector2 Reach)
    {
        private Vector2 Low => Vector2.Clamp(Middle - Reach, Vector2.Zero, Vector2.One);
        private Vector2 High => Vector2.Clamp(Middle + Reach, Vector2.Zero, Vector2.One);

        public bool IsEmpty => Low.X == High.X || Low.Y == High.Y;

        /// <summary>None where it would be behind the camera.</summary>
        public static Area? Of(in Clearing clearing, in View view)
        {
            var seen = Vector4.Transform(new Vector4(clearing.Middle, 1), view.Matrix);
            if (seen.W < view.Lens.X) return null;
            return new Area((new Vector2(seen.X, seen.Y) / seen.W + Vector2.One) / 2, new Vector2(clearing.Reach) / (2 * seen.W * view.Slope));
        }

        /// <summary>Nothing is drawn outside of it.</summary>
        /// <param name="size">Of what is drawn into, in pixels.</param>
        public void Cut(Vector2 size)
        {
            Vector2 from = Low * size, to = High * size;
            Rlgl.Scissor((int)from.X, (int)from.Y, (int)(to.X - from.X) + 1, (int)(to.Y - from.Y) + 1);
        }
    }
}
