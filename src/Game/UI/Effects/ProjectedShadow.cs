using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>The shadows of a track, beside its light. Where the sun throws none, vehicles keep a dark spot below them.</summary>
public sealed class ProjectedShadow : Component
{
    private const int k_leastTexels = 256;

    /// <summary>The quality of the picture says it. The plainest has no such shadows.</summary>
    internal ShadowResolution m_fshadowResolution = ShadowResolution.High;

    /// <summary>How far ahead of the camera they are seen, and how far to each side of there.</summary>
    internal float m_fShadowFocusDistance = 15, m_fShadowSize = 20;

    /// <summary>On these axes they stay in one place, wherever the camera goes.</summary>
    internal bool m_bLockX, m_bLockY, m_bLockZ;
    internal Vector3 m_vLockValues;

    /// <summary>They fall this way, in degrees, wherever the light comes from.</summary>
    internal bool m_lockRotation;
    internal Vector3 m_lockedRotation = new(90, 0, 0);

    private Atmosphere m_thisLight = null!;
    private Air? m_originalLight, m_renderOnceLight;
    private ShadowArea m_renderOnceArea;
    private bool m_render = true;
    private int m_quality;

    /// <summary>Each has twice as many points from edge to edge as the one before.</summary>
    public enum ShadowResolution { Low, Medium, High, VeryHigh }

    public bool IsShown => m_render;

    public void EnableShadow() => m_render = true;

    public void DisableShadow() => m_render = false;

    /// <summary>Another light for one picture, and until shadows are drawn again: to show a thing by itself.</summary>
    /// <param name="rotation">The way of the light, in degrees.</param>
    /// <param name="size">From the middle of what is shadowed to its edge.</param>
    /// <param name="position">That middle; only with <paramref name="usePosition"/>, otherwise it lies ahead of the camera.</param>
    public void RenderOnce(Color colour, float intensity, Vector3 rotation, float size, Vector3 position, bool usePosition)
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

    /// <summary>What the sun sees: a place ahead of whoever looks, except on the axes that are locked.</summary>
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

    /// <summary>To a light that shines with this turn.</summary>
    private static Vector3 WayTo(Vector3 rotation) => Vector3.Transform(-Vector3.UnitZ, Pose.Turn(rotation.X, rotation.Y, rotation.Z));
}
