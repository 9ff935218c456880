using System.Numerics;
using Raylib_cs;

namespace Engine;

/// <summary>What the sun sees: only depth. Raylib's own render textures have no depth that a shader can read.</summary>
internal sealed class ShadowMap : IDisposable
{
    private const float k_distance = 60;        // of the sun

    private readonly int m_size;
    private float m_span;
    private bool m_isShadowed;
    private readonly uint m_target = Rlgl.LoadFramebuffer();

    public ShadowMap(int size)
    {
        m_size = size;
        Depth = Rlgl.LoadTextureDepth(size, size, false);
        Rlgl.FramebufferAttach(m_target, Depth, FramebufferAttachType.Depth, FramebufferAttachTextureType.Texture2D, 0);
    }

    public uint Depth { get; }

    /// <summary>From the world to the map.</summary>
    public Matrix4x4 Matrix { get; private set; }

    /// <summary>Whether the shadow of a ball could fall into the shadowed area.</summary>
    public bool Shows(Vector3 center, float radius)
    {
        if (!m_isShadowed) return false;
        var place = Vector4.Transform(new Vector4(center, 1), Matrix);
        float reach = 1 + radius * 2 / m_span;
        return MathF.Abs(place.X) < reach && MathF.Abs(place.Y) < reach;
    }

    /// <summary>Looks at the area ahead of a viewer. It moves in whole texels, or the edges of shadows would crawl.</summary>
    public void Aim(ShadowArea area, in View view, Vector3 toSun)
    {
        (m_span, m_isShadowed) = (area.Size * 2, area.IsShadowed);
        var focus = area.Middle ?? view.Eye + view.Forward * area.Distance;
        var look = Matrix4x4.CreateLookToLeftHanded(Vector3.Zero, -toSun, Vector3.UnitY);
        var middle = Vector3.Transform(focus, look);
        float texel = m_span / m_size;
        middle = new Vector3(MathF.Round(middle.X / texel) * texel, MathF.Round(middle.Y / texel) * texel, middle.Z);
        Matrix = look * Matrix4x4.CreateTranslation(-middle) * Matrix4x4.CreateScale(2 / m_span, 2 / m_span, 1 / k_distance);
    }

    public void Begin()
    {
        Rlgl.EnableFramebuffer(m_target);
        Rlgl.Viewport(0, 0, m_size, m_size);
        Rlgl.ClearScreenBuffers();
    }

    // Takes its depth texture with it.
    public void Dispose() => Rlgl.UnloadFramebuffer(m_target);
}
