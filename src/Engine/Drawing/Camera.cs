using System.Numerics;

namespace Engine;

/// <summary>Looks along its object's z, which is away from the viewer.</summary>
public sealed class Camera : Component
{
    private PoseTrail m_trail;
    private Vector3 m_toSubject;        // as the camera sees it: there it hardly moves from frame to frame

    /// <summary>From the picture's lower to its upper edge, in degrees.</summary>
    public float FieldOfView { get; set; } = 36;

    /// <summary>From the middle of the picture to its side, one unit ahead.</summary>
    public float HalfWidth => View(Owner.Pose, Target?.Size ?? World.Screen.Size).Slope.X;

    public float Near { get; set; } = 0.5f;
    public float Far { get; set; } = 900;

    public LayerMask Layers { get; set; } = LayerMask.All;

    /// <summary>Cameras with a higher one draw later, over the others.</summary>
    public int Order { get; set; }

    /// <summary>Fills what is behind everything. None: the sky. With an alpha of 0: what other cameras have drawn in the window before.</summary>
    public Color? Backdrop { get; set; }

    /// <summary>Takes the picture instead of the window.</summary>
    public PictureTarget? Target { get; set; }

    /// <summary>All is sharp unless this says otherwise.</summary>
    public Blur Blur { get; set; }

    /// <summary>Also at qualities that leave it out elsewhere: for things that are looked at in peace.</summary>
    public bool HasSmoothEdges { get; set; }

    /// <summary>From 0 to 1, as where edges are smooth: at the full quality shadows are soft and full of light, and the ground throws some back.</summary>
    public float Gentleness { get; set; }

    /// <summary>Draws a line around what has an outlined <see cref="Look"/>.</summary>
    public bool HasOutlines { get; set; }

    /// <summary>Dust and smoke fade where they meet something solid, instead of being cut off there. The plainest quality leaves it out.</summary>
    public bool HasSoftParticles { get; set; }

    /// <summary>For developers who look for a fault in the drawing. The plainest quality leaves it out.</summary>
    public DepthView DepthView { get; set; }

    /// <summary>The point that the picture is about. At the full quality the land behind it has more air before it, and is a calm backdrop.</summary>
    public Vector3? Subject { get; set; }

    /// <summary>The finished picture gets clearer, and calm corners. One that will be cut out can't have them.</summary>
    public bool IsRetouched { get; set; } = true;

    /// <summary>The one through which the player sees the world. None without one.</summary>
    public static Camera? Main
    {
        get
        {
            var cameras = World.Current.FindAll<Camera>();
            for (int i = 0; i < cameras.Count; i++)
                if (cameras[i] is Camera { IsRunning: true, Target: null } camera) return camera;
            return null;
        }
    }

    /// <summary>Pixels of the window from its top left, and how far ahead the point lies: behind the camera it is negative.</summary>
    public Vector3 ToScreen(Vector3 point) => View(Owner.Pose, World.Screen.Size).ToScreen(point);

    /// <summary>The point so far ahead that the player sees at a pixel of the window.</summary>
    public Vector3 FromScreen(Vector2 pixels, float distance)
    {
        var slope = View(Owner.Pose, World.Screen.Size).Slope;
        var share = 2 * pixels / World.Screen.Size;
        return Owner.Pose.ToWorld(new Vector3(slope.X * (share.X - 1), slope.Y * (1 - share.Y), 1) * distance);
    }

    internal View ViewAt(float blend) => View(m_trail.At(blend), Target?.Size ?? World.Screen.Size);

    private View View(in Pose pose, Vector2 size) => new(pose, size, FieldOfView, Near, Far, isFlipped: Target != null)
    {
        ToSubject = Vector3.Transform(m_toSubject, pose.Rotation),
        Gentleness = HasSmoothEdges ? 1 : Gentleness,
    };

    private protected override void OnCapture()
    {
        m_trail.Capture(Owner);
        m_toSubject = Subject is { } subject ? Vector3.Normalize(Owner.Pose.ToLocal(subject)) : Vector3.Zero;
    }
}

/// <summary>Shows how far away things are, in place of the things.</summary>
public enum DepthView
{
    None,

    /// <summary>From white for what is near to black for what is far.</summary>
    Shades,

    /// <summary>A new stripe after each unit, as finely as dust fades before a surface.</summary>
    Stripes,
}
