using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>An effect on a camera that blurs what lies behind the focus, as in a photo of a toy. Behind a popup, everything is blurred.</summary>
[Order(k_order)]
public sealed class BlurBrask : PostEffectsBaseBrask
{
    private const int k_order = 950;            // after everything that moves the camera
    private const string k_shader = "focus";
    private const float k_glide = 0.12f;
    private const float k_behindPopup = 6;      // like the size, but the same for all cameras: popups are read before the same calm background everywhere

    private const float k_unseen = 0.01f;

    internal bool m_render = true;

    /// <summary>In pixels of a picture that is 720 high.</summary>
    internal float m_blurSize = 3;

    /// <summary>How much of the blur lies over what is out of focus, from 0 to 1.</summary>
    internal float m_blurStrength = 1;

    /// <summary>The object that is in focus. If it is null, <see cref="m_focusDistance"/> applies.</summary>
    internal SceneObject? m_focusTransform;
    internal float m_focusDistance;

    /// <summary>What lies so far behind the focus is sharp, too.</summary>
    internal float m_focusDepth;

    /// <summary>The direction in which distances count, if it isn't the camera's.</summary>
    internal Vector3 m_focusWay;

    /// <summary>The distance behind the focus over which the blur grows to its full strength.</summary>
    internal float m_focusFadeOutDistance = 5;

    /// <summary>Where the focus is further away than this, the blur grows over a greater distance, as in a real lens. 0: it never does.</summary>
    internal float m_usualDistance;

    /// <summary>False for a popup that shows something in this camera's world.</summary>
    internal bool m_blursBehindPopups = true;

    /// <summary>Lamps behind the focus become discs, which grow from the first size to the second.</summary>
    internal bool m_useBokeh = true;
    internal float m_bokehStartSize, m_bokehEndSize = 50;

    /// <summary>The discs go on growing for this distance after the blur is full, and are drawn this much nearer to the camera.</summary>
    internal float m_bokehEndDistanceOffset = 50, m_bokehZOffset = 60;

    private readonly List<BokehController> m_allBokehControllers = [];
    private float m_whole, m_speed;

    public void AddBokehController(BokehController bokehController) => m_allBokehControllers.Add(bokehController);

    protected override void OnDisabled()
    {
        if (ThisCam != null) ThisCam.Blur = default;
        foreach (var lamp in m_allBokehControllers)
            if (lamp.IsAlive()) lamp.Hide();
    }

    protected override void OnAfterFrame()
    {
        if (!CheckShader(k_shader)) return;
        bool isBehindPopup = m_blursBehindPopups && World.Find<ScreenManager>()?.TopPopup is { ShowsWorld: false };
        m_whole = Damping.Step(m_whole, isBehindPopup ? 1 : 0, ref m_speed, k_glide, Time.RealDelta);
        float whole = m_whole > k_unseen ? m_whole : 0;         // even a little of it would blur sharp things, too
        float distance = FocusDistance, focus = MathF.Max(distance + m_focusDepth, ThisCam.Near);
        ThisCam.Blur = m_render ? BlurBehind(focus, distance, whole) : default;
        ShowBokeh(focus);
    }

    private Blur BlurBehind(float focus, float distance, float whole)
    {
        float further = m_usualDistance > 0 ? MathF.Max(distance / m_usualDistance, 1) : 1;
        float end = MathF.Min(focus + m_focusFadeOutDistance * further * further, ThisCam.Far);
        return new Blur(focus, end, m_blurSize, whole) { WholeSize = k_behindPopup, Way = m_focusWay, Strength = m_blurStrength };
    }

    private void ShowBokeh(float focus)
    {
        for (int i = m_allBokehControllers.Count - 1; i >= 0; i--)
        {
            var lamp = m_allBokehControllers[i];
            if (!lamp.IsAlive()) m_allBokehControllers.RemoveAt(i);
            else if (!m_useBokeh || !m_render) lamp.Hide();
            else
            {
                float behind = Vector3.Distance(lamp.Owner.Position, Owner.Position) - focus;
                lamp.Show(this, Math.Clamp(behind / (focus + m_focusFadeOutDistance + m_bokehEndDistanceOffset), 0, 1));
            }
        }
    }

    private float FocusDistance => m_focusTransform.IsAlive()
        ? Vector3.Dot(m_focusTransform.Position - Owner.Position, m_focusWay == default ? Vector3.Transform(Vector3.UnitZ, Owner.Pose.Rotation) : m_focusWay)
        : m_focusDistance;
}
