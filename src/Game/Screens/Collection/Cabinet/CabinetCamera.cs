using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>Looks at the cabinet from the front, and moves down and up along its shelves.</summary>
internal sealed class CabinetCamera : Component
{
    private const float k_fieldOfView = 20.2f, k_glide = 0.25f, k_shown = 10.4f, k_foot = 1.5f;

    private static readonly Vector3 s_eye = new(0, 3.4f, -50), s_target = new(0, -1.75f, 0);

    private Camera m_lens = null!;
    private float m_speed, m_wanted, m_deepest;

    /// <summary>How far the camera has moved down.</summary>
    public float Depth { get; private set; }

    public static CabinetCamera AddTo(SceneObject cabinet, int shelves) => cabinet.World.Create("Camera", camera =>
    {
        camera.Add<Camera>().Near = 5;
        camera.Add<CabinetCamera>().m_deepest = MathF.Max(0, (shelves - 1) * Cabinet.ShelfHeight + k_foot - k_shown);
    }, cabinet).Require<CabinetCamera>();

    public void Move(float way) => m_wanted = Math.Clamp(m_wanted + way, 0, m_deepest);

    /// <summary>Moves the shelf to the middle of the picture, as far as that is possible at both ends.</summary>
    public void LookAt(int shelf) => m_wanted = Math.Clamp((shelf - 0.8f) * Cabinet.ShelfHeight, 0, m_deepest);

    protected override void OnCreated() => m_lens = Owner.Require<Camera>();

    protected override void OnStarted() => Look();

    protected override void OnAfterFrame()
    {
        float speed = m_speed;
        Depth = Damping.Step(Depth, m_wanted, ref speed, k_glide, Time.RealDelta);
        m_speed = speed;
        Look();
    }

    private void Look()
    {
        var down = new Vector3(0, -Depth, 0);
        Owner.LocalPose = Pose.Looking(s_eye + down, s_target + down);
        m_lens.KeepWidth(k_fieldOfView);
    }
}
