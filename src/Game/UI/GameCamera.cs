using System.Collections;
using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>On the main camera: through it the rest of the game reaches the picture of the world.</summary>
public sealed class GameCamera : Component
{
    /// <summary>Added to the way to the player's vehicle when the home screen looks at it.</summary>
    internal Vector3 m_mainMenuCameraOffset = new(4, 3, 0);

    /// <summary>The view of the race, in degrees.</summary>
    internal Vector3 m_mainCameraGameRotation = new(2.921f, 35.279f, -1.875f);

    private float m_transitionTime;
    private RenderSoftParticleDepth? m_softParticles;
    private BlurBrask? m_blurBrask;

    /// <summary>The home screen looks at the player's vehicle from near by, or a race begins.</summary>
    internal event Action? CameHome, LeftHome;

    /// <summary>What the home screen looks at: the player's vehicle.</summary>
    internal SceneObject? Subject
    {
        get;
        set
        {
            field = value;
            if (m_blurBrask != null) m_blurBrask.m_focusTransform = value;
        }
    }

    public Camera Camera { get; private set; } = null!;

    public Vector3 CameraOffset => m_mainMenuCameraOffset;

    /// <summary>On the way from home to the view of the race.</summary>
    internal bool IsSwinging => m_transitionTime is > 0 and < 1;

    public void EnableCamera() => Render(true);

    /// <summary>Nothing of the world is drawn, its shadows neither.</summary>
    public void DisableCamera() => Render(false);

    /// <summary>Looks at the player's vehicle from where it stands.</summary>
    public void SetMainMenuRotation()
    {
        m_transitionTime = 1;
        if (Subject.IsAlive()) Owner.Pose = Pose.Looking(Owner.Position, Subject.Position + m_mainMenuCameraOffset);
        CameHome?.Invoke();
    }

    /// <summary>Swings to the view of the race.</summary>
    public void StartCameraPan()
    {
        StopRoutines();
        LeftHome?.Invoke();
        Run(MoveToStartPosition());
    }

    public IEnumerator MoveToStartPosition()
    {
        m_transitionTime = 0;
        var start = Owner.LocalRotation;
        var end = Pose.Turn(m_mainCameraGameRotation.X, m_mainCameraGameRotation.Y, m_mainCameraGameRotation.Z);
        while (m_transitionTime < 1)
        {
            m_transitionTime += Time.Delta;
            Owner.LocalRotation = Quaternion.Lerp(start, end, CurveUtils.Smoothstep(Math.Clamp(m_transitionTime, 0, 1)));
            yield return null;
        }
    }

    /// <summary>In a race: the same view, turned that far to the right of straight across the track. A swing ends where it would without.</summary>
    internal void LookAhead(float degrees)
    {
        if (!IsSwinging) Owner.LocalRotation = Pose.Turn(m_mainCameraGameRotation.X, degrees, m_mainCameraGameRotation.Z);
    }

    protected override void OnCreated()
    {
        Camera = Owner.Require<Camera>();
        m_softParticles = Owner.Get<RenderSoftParticleDepth>();
        m_blurBrask = Owner.Get<BlurBrask>();
    }

    private void Render(bool isOn)
    {
        Camera.IsEnabled = isOn;
        if (m_softParticles != null) m_softParticles.m_render = isOn;
        if (m_blurBrask != null) m_blurBrask.m_render = isOn;
    }
}
