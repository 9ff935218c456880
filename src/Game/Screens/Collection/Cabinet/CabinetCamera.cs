using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>
/// Looks at the cabinet from the front, and moves down and up along its shelves. It comes to rest where whole shelves are in the picture, and nothing
/// stands behind the screen's title.
/// </summary>
internal sealed class CabinetCamera : Component
{
    public const float Distance = 51;       // so far from their front, the lower shelf is seen nearly as the upper one

    private const float k_fieldOfView = 14.8f, k_glide = 0.25f, k_board = 0.05f;

    private const int k_inPicture = 2;      // whole shelves

    private static readonly Vector3 s_eye = new(0, 2, -2.7f - Distance), s_target = new(0, -0.42f, 0);

    private Camera m_lens = null!;
    private float m_speed, m_wanted;
    private int m_last;     // of the shelves that can be the upper one

    /// <summary>How far the camera has moved down.</summary>
    public float Depth { get; private set; }

    public static CabinetCamera AddTo(SceneObject cabinet, int shelves) => cabinet.World.Create("Camera", camera =>
    {
        var lens = camera.Add<Camera>();
        lens.Near = 5;
        lens.HasSmoothEdges = lens.HasOutlines = true;
        camera.Add<CabinetCamera>().m_last = Math.Max(0, shelves - k_inPicture);
    }, cabinet).Require<CabinetCamera>();

    /// <summary>As the player pulls. <see cref="Settle"/> ends it.</summary>
    public void Move(float way) => m_wanted = Math.Clamp(m_wanted + way, 0, RestOf(m_last));

    public void Settle() => m_wanted = RestOf(Upper);

    public void Step(int shelves) => m_wanted = RestOf(Upper + shelves);

    /// <summary>The shortest way to where this shelf is in the picture.</summary>
    public void LookAt(int shelf) => m_wanted = RestOf(Math.Clamp(Upper, shelf - k_inPicture + 1, shelf));

    /// <summary>The shelf nearest to the upper edge of the picture.</summary>
    private int Upper => (int)MathF.Round(m_wanted / Cabinet.ShelfHeight);

    // The board above the upper shelf is at the edge of the picture. The first shelf has the cabinet's roof there.
    private float RestOf(int upper) => Math.Clamp(upper, 0, m_last) is > 0 and var shelf ? shelf * Cabinet.ShelfHeight + k_board : 0;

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
