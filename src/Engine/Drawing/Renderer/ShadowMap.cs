using System.Numerics;
using Raylib_cs;

namespace Engine;

/// <summary>What the sun sees: only how far away things are.</summary>
/// <param name="usualSize">In texels, unless the area asks for another.</param>
internal sealed class ShadowMap(int usualSize) : IDisposable
{
    private const float k_distance = 60;        // of the sun
    private const float k_upright = 0.999f;
    private const float k_above = 0.1f;         // the shaders look a little above a surface

    private readonly Film m_film = new(isOfDepths: true);
    private int m_size;
    private bool m_isShadowed;

    public uint Depth => m_film.Texture;

    /// <summary>From one edge of the shadowed area to the other.</summary>
    public float Span { get; private set; }

    /// <summary>From the world to the map.</summary>
    public Matrix4x4 Matrix { get; private set; }

    /// <summary>Whether the shadow of a ball could fall into the shadowed area.</summary>
    public bool Shows(Vector3 center, float radius)
    {
        if (!m_isShadowed) return false;
        var place = Vector4.Transform(new Vector4(center, 1), Matrix);
        float reach = 1 + radius * 2 / Span;
        return MathF.Abs(place.X) < reach && MathF.Abs(place.Y) < reach;
    }

    /// <summary>How surely a place lies in the shadowed area: less and less towards its edge, where shadows end.</summary>
    public float CoverAt(Vector3 place)
    {
        const float Edge = 0.15f;
        if (!m_isShadowed) return 0;
        var at = Vector3.Abs(Vector3.Transform(place, Matrix));
        return Math.Clamp((1 - MathF.Max(at.X, at.Y)) / Edge, 0, 1);
    }

    /// <summary>Whether something of a box lies in the shadowed area, or throws its shadow there.</summary>
    /// <param name="x">From its middle to a side, as the next two are.</param>
    public bool Shows(Vector3 center, Vector3 x, Vector3 y, Vector3 z)
    {
        if (!m_isShadowed) return false;
        var half = Vector3.Abs(Turn(x)) + Vector3.Abs(Turn(y)) + Vector3.Abs(Turn(z));
        var gap = Vector3.Abs(Vector3.Transform(center, Matrix)) - half - new Vector3(1 + k_above * 2 / Span);
        return MathF.Max(gap.X, MathF.Max(gap.Y, gap.Z)) < 0;

        Vector3 Turn(Vector3 way) => Vector3.TransformNormal(way, Matrix);
    }

    /// <summary>Looks at the area ahead of a viewer. It moves in whole texels, or the edges of shadows would crawl.</summary>
    public void Aim(in ShadowArea area, in View view, Vector3 toSun)
    {
        m_size = area.Texels ?? usualSize;
        m_film.Fit(m_size, m_size);
        Span = area.Size * 2;
        m_isShadowed = area.IsShadowed;
        var focus = area.MiddleFor(view.Eye + view.Forward * area.Distance);
        var down = -Vector3.Normalize(area.ToSun ?? toSun);
        var look = Matrix4x4.CreateLookToLeftHanded(Vector3.Zero, down, MathF.Abs(down.Y) > k_upright ? Vector3.UnitZ : Vector3.UnitY);
        var middle = Vector3.Transform(focus, look);
        float texel = Span / m_size;
        middle = new Vector3(MathF.Round(middle.X / texel) * texel, MathF.Round(middle.Y / texel) * texel, middle.Z);
        Matrix = look * Matrix4x4.CreateTranslation(-middle) * Matrix4x4.CreateScale(2 / Span, 2 / Span, 1 / k_distance);
    }

    public void Begin()
    {
        m_film.Begin();
        Rlgl.ClearScreenBuffers();
    }

    public void Dispose() => m_film.Dispose();
}
