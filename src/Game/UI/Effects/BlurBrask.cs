using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>On a camera: what lies behind the vehicle is out of focus, as in a photo of a toy. Behind a popup everything is.</summary>
[Order(k_order)]
public sealed class BlurBrask : Component
{
    private const int k_order = 950;            // after all that moves the camera
    private const float k_glide = 0.12f;

    // Behind a focus that fades out so slowly, only the full quality is worth its blur.
    private const float k_slight = 500, k_unseen = 0.01f;

    internal bool m_render = true;

    /// <summary>In pixels of a picture 720 high; twice as much behind a popup.</summary>
    internal float m_blurSize = 3;

    /// <summary>What is sharp. None: whatever is as far away as <see cref="m_focusDistance"/>.</summary>
    internal SceneObject? m_focusTransform;
    internal float m_focusDistance;

    /// <summary>Behind the focus, the blur is full after this way.</summary>
    internal float m_focusFadeOutDistance = 5;

    private Camera m_thisCam = null!;
    private float m_whole, m_speed;

    protected override void OnCreated() => m_thisCam = Owner.Require<Camera>();

    protected override void OnDisabled() => m_thisCam.Blur = default;

    protected override void OnAfterFrame()
    {
        m_whole = Damping.Step(m_whole, Game.ScreenManager is { IsPopupShowing: true } ? 1 : 0, ref m_speed, k_glide, Time.RealDelta);
        float focus = MathF.Max(FocusDistance, m_thisCam.Near);
        m_thisCam.Blur = m_render && IsWorthIt
            ? new Blur(focus, MathF.Min(focus + m_focusFadeOutDistance, m_thisCam.Far), m_blurSize * (1 + m_whole), m_whole)
            : default;
    }

    private bool IsWorthIt => World.Quality == 2 || m_focusFadeOutDistance < k_slight || m_whole > k_unseen;

    private float FocusDistance => m_focusTransform.IsAlive()
        ? Vector3.Dot(m_focusTransform.Position - Owner.Position, Vector3.Transform(Vector3.UnitZ, Owner.Pose.Rotation))
        : m_focusDistance;
}
