using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>One of the looks of a wheel's hub, a child of the wheel's <see cref="WheelHubController"/>.</summary>
public sealed class WheelHubBlurMesh : Component
{
    internal BlurType m_type;

    public enum BlurType { Standard, Blurred, StandardLow, BlurredLow }
}

/// <summary>Shows a hub sharp or blurred, and not at all while its wheel hides it.</summary>
[Order(ExhaustFlameController.k_order)]
public sealed class WheelHubController : Component
{
    /// <summary>It is hidden when it looks away from the viewer by more than this, from -1 to 1.</summary>
    internal float m_viewDirectionDisableThreshold;

    internal bool m_blurOn;

    /// <summary>Degrees a second from which on it is blurred.</summary>
    internal float m_blurSpeed;

    /// <summary>Takes the plain looks where there are any.</summary>
    internal bool m_lowResHubs;

    private const float k_sharpAgain = 0.85f;       // of that speed, or it would flicker between the two

    private SceneObject? m_hubMain, m_hubBlur;

    public void SetBlurState(bool bBlurOn)
    {
        if (m_hubMain == null || m_hubBlur == null) return;
        var (shown, hidden) = bBlurOn ? (m_hubBlur, m_hubMain) : (m_hubMain, m_hubBlur);
        if (hidden.IsActive && hidden.Get<ModelView>() is { } before) shown.Get<ModelView>()?.TakePlaceOf(before);
        Show(shown);
    }

    /// <summary>Its wheel turns by so many degrees a second.</summary>
    internal void Spin(float speed) => m_blurOn = MathF.Abs(speed) > m_blurSpeed * (m_blurOn ? k_sharpAgain : 1);

    protected override void OnEnabled()
    {
        m_hubMain = (m_lowResHubs ? Find(WheelHubBlurMesh.BlurType.StandardLow) : null) ?? Find(WheelHubBlurMesh.BlurType.Standard);
        m_hubBlur = (m_lowResHubs ? Find(WheelHubBlurMesh.BlurType.BlurredLow) : null) ?? Find(WheelHubBlurMesh.BlurType.Blurred);
        Show(null);
        SetBlurState(m_blurOn);
    }

    protected override void OnAfterFrame()
    {
        if (Camera.Main?.Owner.Pose is not { } eye) return;
        var pose = Owner.Pose;
        var way = Vector3.Normalize(pose.Position - eye.Position);
        if (Vector3.Dot(way, Vector3.Transform(Vector3.UnitZ, eye.Rotation)) <= 0) return;
        bool isHidden = Vector3.Dot(Vector3.Transform(Vector3.UnitX, pose.Rotation) * pose.Scale.X, way) >= m_viewDirectionDisableThreshold;
        if (isHidden) Show(null);
        else SetBlurState(m_blurOn);
    }

    private SceneObject? Find(WheelHubBlurMesh.BlurType type)
    {
        foreach (var child in Owner.Children)
            if (child.Get<WheelHubBlurMesh>()?.m_type == type) return child;
        return null;
    }

    private void Show(SceneObject? hub)
    {
        for (int i = 0; i < Owner.Children.Count; i++) Owner.Children[i].SetActive(Owner.Children[i] == hub);
    }
}
