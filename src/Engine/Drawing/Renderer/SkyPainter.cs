using System.Numerics;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Engine;

/// <summary>The sky, drawn last of the solid things: only where nothing covers it. Its low colour must be there already.</summary>
internal sealed class SkyPainter(Resources resources, int quality) : IDisposable
{
    private const int k_columns = 16;

    private readonly ShaderProgram m_sky = new(resources, "sky.vs", quality == 0 ? "plain.fs" : "sky.fs", quality);
    private readonly uint m_nothing = Rlgl.LoadVertexArray();
    private readonly int m_corners = quality == 0 ? (k_columns * 7 + 6 * 24) * 6 : 3;

    public void Draw(in View view, Air air, Horizon horizon, PictureStatistics statistics)
    {
        m_sky.Use();
        m_sky.Set("right", view.Right * view.Slope.X);
        m_sky.Set("up", view.Up * (view.IsFlipped ? -view.Slope.Y : view.Slope.Y));
        m_sky.Set("forward", view.Forward);
        m_sky.Set("skyTop", air.SkyTop);
        m_sky.Set("skyLow", air.SkyLow);
        m_sky.Set("toDisc", Vector3.Normalize(air.SunDisc));
        m_sky.Set("band", new Vector2(air.SkyStart, air.SkyHeight));
        if (quality == 0) SetGrid(view, air, horizon);
        Rlgl.EnableVertexArray(m_nothing);
        Rlgl.DisableDepthMask();        // it lies as deep as an empty picture
        Rlgl.DrawVertexArray(0, m_corners);
        Rlgl.EnableDepthMask();
        statistics.DrawCalls++;
    }

    private void SetGrid(in View view, Air air, Horizon horizon)
    {
        m_sky.Set("span", SpanIn(view, air));
        Span<Vector4> feet = stackalloc Vector4[k_columns / 4];
        horizon.FindFeet(MemoryMarshal.Cast<Vector4, float>(feet));
        m_sky.Set("feet", feet);
    }

    /// <summary>The part of the picture's height that shows more of the sky than its low colour, from -1 to 1.</summary>
    private static Vector2 SpanIn(in View view, Air air)
    {
        const float Below = 0.1f;       // the horizon: so deep lies the end of the land when one looks down on it
        float rise = view.Up.Y * view.Slope.Y, highest = view.Forward.Y + MathF.Abs(view.Right.Y) * view.Slope.X;
        float foot = rise > 0 ? Math.Clamp((MathF.Min(air.SkyStart, 0) - Below - highest) / rise, -1, 1) : -1;
        return view.IsFlipped ? new Vector2(-1, -foot) : new Vector2(foot, 1);
    }

    public void Dispose()
    {
        m_sky.Dispose();
        Rlgl.UnloadVertexArray(m_nothing);
    }
}
