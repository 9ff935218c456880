using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>Looks at the turntable past the panel on the right, or straight at it when the vehicle has the picture to itself.</summary>
internal sealed class GarageCamera : Component
{
    private const float k_fieldOfView = 42, k_glide = 0.45f;

    private static readonly (Vector3 Eye, Vector3 Target)
        s_besidePanel = (new(2.75f, 3.4f, -11), new(2.6f, 1.16f, 0)), s_alone = (new(0.3f, 2.6f, -10.5f), new(0, 1.05f, 0));

    private Vector3 m_eye, m_target, m_eyeSpeed, m_targetSpeed;
    private Camera m_lens = null!;
    private BlurBrask m_blur = null!;

    /// <summary>Nothing else is in the picture, though a popup may tell of it.</summary>
    public bool IsAlone { get; set; }

    public static GarageCamera AddTo(SceneObject room) => room.World.Create("Camera", camera =>
    {
        var lens = camera.Add<Camera>();
        lens.Order = 1;
        var blur = camera.Add<BlurBrask>();
        (blur.m_focusDistance, blur.m_focusFadeOutDistance) = (13, 9);
        camera.Add<GarageCamera>();
    }, room).Require<GarageCamera>();

    protected override void OnCreated() => (m_lens, m_blur) = (Owner.Require<Camera>(), Owner.Require<BlurBrask>());

    protected override void OnEnabled()
    {
        (m_eye, m_target) = IsAlone ? s_alone : s_besidePanel;
        (m_eyeSpeed, m_targetSpeed) = (Vector3.Zero, Vector3.Zero);
        Look();
        Owner.Jump();
    }

    protected override void OnAfterFrame()
    {
        var (eye, target) = IsAlone ? s_alone : s_besidePanel;
        m_eye = Damping.Step(m_eye, eye, ref m_eyeSpeed, k_glide, Time.RealDelta);
        m_target = Damping.Step(m_target, target, ref m_targetSpeed, k_glide, Time.RealDelta);
        Look();
    }

    private void Look()
    {
        // Whoever is offered a new coat wants to see it.
        m_blur.m_blursBehindPopups = !IsAlone && Game.ScreenManager is not { TopPopup: UIPrestigePopup };
        Owner.LocalPose = Pose.Looking(m_eye, m_target);
        m_lens.KeepWidth(k_fieldOfView);
    }
}
