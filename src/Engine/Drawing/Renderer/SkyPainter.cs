using System.Numerics;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Engine;

/// <summary>The sky, drawn last of the solid things: only where nothing covers it. Its low colour must be there already.</summary>
internal sealed class SkyPainter(Resources resources, int quality) : IDisposable
{
    // The grid's size at the plainest quality. Its rings around the sun come first.
    private const int k_columns = 16, k_ringCorners = 7 * 24 * 6;

    private readonly ShaderProgram m_sky = new(resources, "sky.vs", quality == 0 ? "plain.fs" : "sky.fs", quality);
    private readonly uint m_nothing = Rlgl.LoadVertexArray();

    public void Draw(in View view, Air air, Horizon horizon, PictureStatistics statistics)
    {
        m_sky.Use();
        m_sky.Set("right", view.Right * view.Slope.X);
        m_sky.Set("up", view.Up * view.Slope.Y);
        m_sky.Set("forward", view.Forward);
        m_sky.Set("top", view.IsFlipped ? -1f : 1);
        m_sky.Set("mist", air.Mist);
        SetColours(m_sky, air);
        var (first, end) = quality == 0 ? SetGrid(view, air, horizon) : (0, 3);
        Rlgl.EnableVertexArray(m_nothing);
        Rlgl.DisableDepthMask();        // it lies as deep as an empty picture
        Rlgl.DisableBackfaceCulling();
        Rlgl.DrawVertexArray(first, end - first);
        Rlgl.EnableBackfaceCulling();
        Rlgl.EnableDepthMask();
        statistics.Count(Drawn.Sky, calls: 1, end - first, (end - first) / 3);
    }

    /// <summary>For all shaders that know the sky.</summary>
    public static void SetColours(ShaderProgram shader, Air air)
    {
        shader.Set("skyTop", air.SkyTop);
        shader.Set("skyMiddle", Air.MiddleOf(air));
        shader.Set("skyLow", air.SkyLow);
        shader.Set("toDisc", Vector3.Normalize(air.SunDisc));
        shader.Set("band", new Vector2(air.SkyStart, air.SkyHeight));
        shader.Set("halo", [HaloOf(air)]);
    }

    public void Dispose()
    {
        m_sky.Dispose();
        Rlgl.UnloadVertexArray(m_nothing);
    }

    /// <summary>The light around the sun: a deeper tone of what the haze before it becomes. That of the moon is cool.</summary>
    private static Vector4 HaloOf(Air air)
    {
        var glow = air.Glow ?? air.Fog;
        var sun = new Vector3(glow.R * glow.R, 0.96f * glow.G * glow.G, 0.82f * glow.B * glow.B) / MathF.Max(glow.R, MathF.Max(glow.G, glow.B));
        return new Vector4(Vector3.Lerp(sun, new Vector3(0.72f, 0.83f, 1), air.Moon), air.Moon);
    }

    /// <returns>The corners that are seen of it.</returns>
    private (int First, int End) SetGrid(in View view, Air air, Horizon horizon)
    {
        const float Rows = 30;      // for each unit of height one unit ahead: as many as the colours need, however high the picture is
        Span<Vector4> feet = stackalloc Vector4[k_columns / 4];
        var heights = MemoryMarshal.Cast<Vector4, float>(feet);
        horizon.FindFeet(heights);
        float lowest = 1, plain = FindPlain(view, air);
        foreach (ref float height in heights) lowest = MathF.Min(lowest, height = MathF.Max(height, plain));
        int rows = (int)MathF.Ceiling(Rows * view.Slope.Y), seenRows = (int)MathF.Ceiling((1 - lowest) / 2 * rows);
        var clearing = FindClearing(view, Vector3.Normalize(air.SunDisc), new Vector2(k_columns, rows));
        m_sky.Set("feet", feet);
        m_sky.Set("rows", rows);
        m_sky.Set("clearing", [clearing]);
        return (clearing == Vector4.Zero ? k_ringCorners : 0, k_ringCorners + seenRows * k_columns * 6);
    }

    /// <summary>The height of the picture, from -1 to 1, below which the sky has only its low colour.</summary>
    private static float FindPlain(in View view, Air air)
    {
        const float Below = 0.1f;       // the horizon: so deep lies the end of the land when one looks down on it
        float rise = view.Up.Y * view.Slope.Y, highest = view.Forward.Y + MathF.Abs(view.Right.Y) * view.Slope.X;
        return rise > 0 ? Math.Clamp((MathF.Min(air.SkyStart, 0) - Below - highest) / rise, -1, 1) : -1;
    }

    /// <summary>The columns and rows around the sun, from the first to behind the last. None where it can't be seen.</summary>
    private static Vector4 FindClearing(in View view, Vector3 toSun, Vector2 cells)
    {
        const float Reach = 0.12f, LeastAhead = 0.3f;
        float ahead = Vector3.Dot(toSun, view.Forward);
        if (ahead < LeastAhead) return Vector4.Zero;
        var slope = view.Slope;
        var place = new Vector2(Vector3.Dot(toSun, view.Right), Vector3.Dot(toSun, view.Up)) / ahead;
        Vector2 At(float way) => ((place + new Vector2(way)) / slope + Vector2.One) / 2 * cells;
        Vector2 from = At(-Reach), to = At(Reach);
        return new Vector4(MathF.Floor(from.X), MathF.Floor(from.Y), MathF.Ceiling(to.X), MathF.Ceiling(to.Y));
    }
}
