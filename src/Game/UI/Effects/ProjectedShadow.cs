using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>The shadows of a track. At quality 0, where there are none, vehicles have a dark spot below them instead.</summary>
public sealed class ProjectedShadow : Component
{
    private const int k_leastTexels = 256;

    /// <summary>Set by the quality of the picture.</summary>
    internal ShadowResolution m_fshadowResolution = ShadowResolution.High;

    /// <summary>How far ahead of the camera the middle of the shadows is, and how far they reach from there.</summary>
    internal float m_fShadowFocusDistance = 15, m_fShadowSize = 20;

    /// <summary>On locked axes, the shadows stay in place when the camera moves.</summary>
    internal bool m_bLockX, m_bLockY, m_bLockZ;
    internal Vector3 m_vLockValues;

    /// <summary>The shadows fall in this direction, in degrees, whatever the light's direction.</summary>
    internal bool m_lockRotation;
    internal Vector3 m_lockedRotation = new(90, 0, 0);

    private Atmosphere m_thisLight = null!;
    private Air? m_originalLight, m_renderOnceLight;
    private ShadowArea m_renderOnceArea;
    private bool m_render = true;
    private int m_quality;

    /// <summary>Each resolution is twice as high as the one before.</summary>
    public enum ShadowResolution { Low, Medium, High, VeryHigh }

    [ForPhones] public bool IsShown => m_render;

    public void EnableShadow() => m_render = true;

    public void DisableShadow() => m_render = false;

    /// <summary>Uses another light for the next picture, and until shadows are drawn again. For showing a single thing.</summary>
    /// <param name="rotation">The direction of the light, in degrees.</param>
    /// <param name="size">The distance from the middle of the shadows to their edge.</param>
    /// <param name="position">The middle of the shadows, if <paramref name="usePosition"/> is true. Otherwise it lies ahead of the camera.</param>
    [ForPhones] public void RenderOnce(Color colour, float intensity, Vector3 rotation, float size, Vector3 position, bool usePosition)
    {
        m_renderOnceLight = (m_originalLight ?? m_thisLight.Air) with { Sun = colour, SunPower = intensity, ToSun = WayTo(rotation) };
        m_renderOnceArea = PositionCamera() with { Size = size, IsShadowed = true };
        if (usePosition) m_renderOnceArea = m_renderOnceArea with { X = position.X, Y = position.Y, Z = position.Z };
    }

    protected override void OnCreated() => m_thisLight = Owner.GetOrAdd<Atmosphere>();

    protected override void OnAfterFrame()
    {
        MatchQuality();
        if (m_renderOnceLight != null) BorrowLight();
        else if (m_originalLight == null) m_thisLight.Shadows = PositionCamera();
        else if (m_render) ReturnLight();
    }

    private void MatchQuality()
    {
        if (m_quality == World.Quality) return;
        m_quality = World.Quality;
        if (m_quality == 0) return;
        m_fshadowResolution = m_quality == 1 ? ShadowResolution.High : ShadowResolution.VeryHigh;
        BraskCore.Log($"Projected shadow resolution = {m_fshadowResolution}");
    }

    private void BorrowLight()
    {
        m_originalLight ??= m_thisLight.Air;
        m_thisLight.Air = m_renderOnceLight!;
        m_thisLight.Shadows = m_renderOnceArea;
        m_renderOnceLight = null;
    }

    private void ReturnLight()
    {
        m_thisLight.Air = m_originalLight!;
        m_thisLight.Shadows = PositionCamera();
        m_originalLight = null;
    }

    /// <summary>The area with shadows. It lies ahead of the camera, except on locked axes.</summary>
    private ShadowArea PositionCamera() => new()
    {
        Size = m_fShadowSize,
        Distance = m_fShadowFocusDistance,
        X = m_bLockX ? m_vLockValues.X : null,
        Y = m_bLockY ? m_vLockValues.Y : null,
        Z = m_bLockZ ? m_vLockValues.Z : null,
        ToSun = m_lockRotation ? WayTo(m_lockedRotation) : null,
        Texels = k_leastTexels << (int)m_fshadowResolution,
        IsShadowed = m_render,
    };

    /// <summary>The direction towards a light with this rotation.</summary>
    private static Vector3 WayTo(Vector3 rotation) => Vector3.Transform(-Vector3.UnitZ, Pose.Turn(rotation.X, rotation.Y, rotation.Z));
}
