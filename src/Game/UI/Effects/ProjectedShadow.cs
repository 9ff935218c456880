using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>The shadows of a track, beside its light. Where the sun throws none, vehicles keep a dark spot below them.</summary>
public sealed class ProjectedShadow : Component
{
    /// <summary>How far ahead of the camera they are seen, and how far to each side of there.</summary>
    internal float m_fShadowFocusDistance = 15, m_fShadowSize = 20;

    private Atmosphere m_thisLight = null!;
    private Air? m_originalLight, m_renderOnceLight;
    private ShadowArea? m_renderOnceArea;
    private bool m_render = true;

    public bool IsShown => m_render;

    public void EnableShadow() => m_render = true;

    public void DisableShadow() => m_render = false;

    /// <summary>Another light for one picture, and until shadows are drawn again: to show a thing by itself.</summary>
    /// <param name="rotation">The way of the light, in degrees.</param>
    /// <param name="size">From the middle of what is shadowed to its edge.</param>
    /// <param name="position">That middle; only with <paramref name="usePosition"/>, otherwise it lies ahead of the camera.</param>
    public void RenderOnce(Color colour, float intensity, Vector3 rotation, float size, Vector3 position, bool usePosition)
    {
        var toSun = Vector3.Transform(-Vector3.UnitZ, Pose.Turn(rotation.X, rotation.Y, rotation.Z));
        m_renderOnceLight = (m_originalLight ?? m_thisLight.Air) with { Sun = colour, SunPower = intensity, ToSun = toSun };
        m_renderOnceArea = new ShadowArea { Size = size, Distance = m_fShadowFocusDistance, Middle = usePosition ? position : null };
    }

    protected override void OnCreated() => m_thisLight = Owner.GetOrAdd<Atmosphere>();

    protected override void OnAfterFrame()
    {
        if (m_renderOnceLight != null) BorrowLight();
        else if (m_render && m_originalLight != null) ReturnLight();
        else if (m_originalLight == null) Show();
    }

    private void BorrowLight()
    {
        m_originalLight ??= m_thisLight.Air;
        (m_thisLight.Air, m_thisLight.Shadows) = (m_renderOnceLight!, m_renderOnceArea!);
        m_renderOnceLight = null;
    }

    private void ReturnLight()
    {
        m_thisLight.Air = m_originalLight!;
        m_originalLight = null;
        Show();
    }

    private void Show()
    {
        var now = m_thisLight.Shadows;
        if (now.IsShadowed == m_render && now.Size == m_fShadowSize && now.Distance == m_fShadowFocusDistance && now.Middle == null) return;
        m_thisLight.Shadows = new ShadowArea { Size = m_fShadowSize, Distance = m_fShadowFocusDistance, IsShadowed = m_render };
    }
}
