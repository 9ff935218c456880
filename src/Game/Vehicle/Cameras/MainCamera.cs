using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>The camera of the whole game, as it stands in a race: the vehicle large and low in the left third, and the road leads into the land.</summary>
internal static class MainCamera
{
    private const float k_farSide = 11.5f;      // from the vehicle to the far side of the road
    private const float k_softening = 24;       // over so many units behind it, lamps grow to discs
    private const float k_lampGrowth = 700;     // so far behind the vehicle, lamps have become large discs

    /// <summary>The turn with which a race begins, in degrees.</summary>
    public static Vector3 RaceView { get; } = new(3.6f, LookAhead.k_start, 0);

    /// <summary>From the vehicle to the camera, when nothing happens.</summary>
    public static Vector3 RaceOffset { get; } = new(0.7f, 2.5f, -10);

    public static void Build(SceneObject owner)
    {
        owner.Add<Camera>().HasOutlines = true;
        owner.Add<RenderSoftParticleDepth>();
        var blur = owner.Add<BlurBrask>();
        owner.Add<FinalBlitToScreen>();
        owner.Add<AudioListener>();
        owner.Add<GameCamera>().m_mainCameraGameRotation = RaceView;
        owner.Add<IPhoneXCameraOffset>();
        var look = owner.Add<TouchLook>();
        owner.Add<HomeView>();
        owner.Add<FilmView>();
        owner.Add<ResultsView>();
        owner.Add<PauseView>();
        // All is sharp: the air keeps the land behind the vehicle, and a blur would only look like a dirty lens.
        blur.m_blurStrength = 0;
        blur.m_focusWay = Vector3.UnitZ;
        blur.m_focusDepth = k_farSide;
        blur.m_focusFadeOutDistance = k_softening;
        blur.m_usualDistance = -RaceOffset.Z;
        blur.m_bokehEndDistanceOffset = k_lampGrowth;
        look.m_cameraOffset = RaceOffset;
        look.m_horizontalFov = 64;
        look.m_lockCameraOffset = true;
        look.m_useSpring = true;
        look.m_trackTarget = true;
        look.m_enableRotate = false;
        look.m_enablePan = false;
        look.m_enableZoom = false;
        look.m_breath = new CameraBreath();
        owner.LocalRotation = Pose.Turn(RaceView.X, RaceView.Y, RaceView.Z);
    }
}
