using System.Numerics;
using Raylib_cs;

namespace Engine;

/// <summary>The sky, drawn last of the solid things: only where nothing covers it.</summary>
internal sealed class SkyPainter(Resources resources, int quality) : IDisposable
{
    private readonly ShaderProgram m_sky = new(resources, "sky.vs", quality == 0 ? "plain.fs" : "sky.fs", quality);
    private readonly uint m_nothing = Rlgl.LoadVertexArray();
    private readonly int m_corners = quality == 0 ? (16 * 12 + 8 * 24) * 6 : 3;

    public void Draw(in View view, Air air, PictureStatistics statistics)
    {
        m_sky.Use();
        m_sky.Set("right", view.Right * view.Slope.X);
        m_sky.Set("up", view.Up * (view.IsFlipped ? -view.Slope.Y : view.Slope.Y));
        m_sky.Set("forward", view.Forward);
        m_sky.Set("skyTop", air.SkyTop);
        m_sky.Set("skyLow", air.SkyLow);
        m_sky.Set("toDisc", Vector3.Normalize(air.SunDisc));
        m_sky.Set("band", new Vector2(air.SkyStart, air.SkyHeight));
        Rlgl.EnableVertexArray(m_nothing);
        Rlgl.DrawVertexArray(0, m_corners);
        statistics.DrawCalls++;
    }

    public void Dispose()
    {
        m_sky.Dispose();
        Rlgl.UnloadVertexArray(m_nothing);
    }
}
