using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>Looks at the turntable past the panel on the right, or from near when a new vehicle has the picture to itself, beside its name.</summary>
internal sealed class GarageCamera : Component
{
    private const float k_fieldOfView = 42, k_large = 34, k_offer = 35, k_near = 29, k_glide = 0.45f;

    // The height of the pickup truck with its mascot, which both views are made for, and the greatest height that fits below the title.
    private const float k_usualHeight = 4.5f, k_belowTitle = 4.1f;

    private static readonly (Vector3 Eye, Vector3 Target)
        s_besidePanel = (new(2.75f, 3.4f, -11), new(2.6f, 1.16f, 0)), s_large = (new(1.5f, 3.4f, -11), new(1.35f, 1.75f, 0)),
        s_alone = (new(-1.6f, 2.7f, -11.4f), new(-1.9f, 2.05f, 0));

    private Vector3 m_eye, m_target, m_eyeSpeed, m_targetSpeed;
    private float m_width, m_widthSpeed;
    private bool m_hasColumn;       // on the left, too, and a larger vehicle
    private Camera m_lens = null!;
    private BlurBrask m_blur = null!;

    /// <summary>The vehicle has the picture to itself, though a popup may speak of it.</summary>
    public bool IsAlone { get; set; }

    /// <summary>Of the vehicle, up to the mascot's ears.</summary>
    public float Height { get; set; } = k_usualHeight;

    private float WantedWidth => IsAlone ? k_near * Size : ShowsCoat ? k_offer : m_hasColumn ? k_large * (1 + Size) / 2 : k_fieldOfView;

    /// <summary>The prestige popup offers the vehicle a new coat, and the player wants to see it.</summary>
    private static bool ShowsCoat => Game.ScreenManager.TopPopup is UIPrestigePopup;

    // A high vehicle is shown through a wider lens: from further away it would stand in the dark.
    private float Size => MathF.Max(1, Height / k_usualHeight);

    private (Vector3 Eye, Vector3 Target) Wanted
    {
        get
        {
            if (IsAlone) return (s_alone.Eye, s_alone.Target * Size);
            var up = new Vector3(0, MathF.Max(0, Height - k_belowTitle), 0);
            var (eye, target) = m_hasColumn && !ShowsCoat ? s_large : s_besidePanel;
            return (eye + up, target + up);
        }
    }

    public static GarageCamera AddTo(SceneObject room, bool hasColumn) => room.World.Create("Camera", camera =>
    {
        var lens = camera.Add<Camera>();
        lens.Order = 1;
        lens.HasSmoothEdges = true;
        var blur = camera.Add<BlurBrask>();
        blur.m_focusDistance = 13;
        blur.m_focusFadeOutDistance = 9;
        blur.m_blurSize = 1.6f;         // one still sees where the road leads
        camera.Add<GarageCamera>().m_hasColumn = hasColumn;
    }, room).Require<GarageCamera>();

    protected override void OnCreated()
    {
        m_lens = Owner.Require<Camera>();
        m_blur = Owner.Require<BlurBrask>();
    }

    protected override void OnEnabled()
    {
        (m_eye, m_target) = Wanted;
        m_eyeSpeed = Vector3.Zero;
        m_targetSpeed = Vector3.Zero;
        m_width = WantedWidth;
        m_widthSpeed = 0;
        Look();
        Owner.Jump();
    }

    protected override void OnAfterFrame()
    {
        var (eye, target) = Wanted;
        m_eye = Damping.Step(m_eye, eye, ref m_eyeSpeed, k_glide, Time.RealDelta);
        m_target = Damping.Step(m_target, target, ref m_targetSpeed, k_glide, Time.RealDelta);
        m_width = Damping.Step(m_width, WantedWidth, ref m_widthSpeed, k_glide, Time.RealDelta);
        Look();
    }

    private void Look()
    {
        m_blur.m_blursBehindPopups = !IsAlone && !ShowsCoat;
        Owner.LocalPose = Pose.Looking(m_eye, m_target);
        m_lens.KeepWidth(m_width);
    }
}
