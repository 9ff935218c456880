using System.Collections;
using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>The main camera, as the rest of the game uses it.</summary>
public sealed class GameCamera : Component
{
    /// <summary>The camera's offset from the player's vehicle on the home screen.</summary>
    internal Vector3 m_mainMenuCameraOffset = new(4, 3, 0);

    /// <summary>The rotation of the camera during a race, in degrees.</summary>
    internal Vector3 m_mainCameraGameRotation = new(2.921f, 35.279f, -1.875f);

    private float m_transitionTime;
    private RenderSoftParticleDepth? m_softParticles;
    private BlurBrask? m_blurBrask;

    /// <summary>The camera has come close to the vehicle for the home screen, or has left it for a race.</summary>
    internal event Action? CameHome, LeftHome;

    /// <summary>What the camera looks at on the home screen: the player's vehicle.</summary>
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

    [ForPhones] public Vector3 CameraOffset => m_mainMenuCameraOffset;

    /// <summary>The camera is turning from its view on the home screen to that of the race.</summary>
    internal bool IsSwinging => m_transitionTime is > 0 and < 1;

    /// <summary>To be called by screens that leave. Does nothing if the next one covers the world as well.</summary>
    public void EnableCamera()
    {
        if (Game.ScreenManager.TopScreen is not { DisableGameRendering: true }) Render(true);
    }

    /// <summary>Stops drawing the world, including its shadows.</summary>
    public void DisableCamera() => Render(false);

    /// <summary>Turns the camera towards the player's vehicle, without moving it.</summary>
    public void SetMainMenuRotation()
    {
        m_transitionTime = 1;
        if (Subject.IsAlive()) Owner.Pose = Pose.Looking(Owner.Position, Subject.Position + m_mainMenuCameraOffset);
        CameHome?.Invoke();
    }

    /// <summary>Turns the camera to the view of the race.</summary>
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
