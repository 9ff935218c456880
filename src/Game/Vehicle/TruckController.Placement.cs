/*
 * Makes the vehicle ready for a new run at a given point, and undoes what the last run and its
 * explosion did to it. ResetPosition is the way in, and its order matters: the shells are placed
 * first, because the visible body and the wheels take their places from them. The antenna, the
 * simulated bodies, the contacts and the debris follow. Whatever a run newly changes on the
 * vehicle needs its counterpart here.
 */
using System.Numerics;
using Engine;

namespace BobbleRally;

public sealed partial class TruckController
{
    private bool m_isReplay, m_bombAudioStarted;

    /// <summary>
    /// Puts it at a point, whole and with a full tank. The shells stay held until the race starts. Before the start line, the point
    /// is one of the start platform.
    /// </summary>
    public void ResetPosition(float x, float y, bool isReplay)
    {
        // A negative x lies before the start line, and then x and y are read in the platform's own
        // axes, so the vehicle also takes on its tilt.
        var place = x < 0 && StartPlatform is { } platform ? Pose.At(x, y).From(platform.Pose) : Pose.At(x, y);
        HoldShell(RigidBodyNear, place);
        HoldShell(RigidBodyFar, place);
        FollowShells();
        ShowShell(true);
        ResetWheelPositions();
        (m_isReplay, IsDead, m_currentFuel, CourseDistance, m_forceMascotBreak) = (isReplay, false, m_maxFuel, 0, -1);
        ResetAntennaSections();
        foreach (var body in BodiesOfRun()) body.IsSimulated = true;
        // The detectors remember their last contacts, death triggers included; without this the
        // new run would begin with those of the old one.
        ForgetContacts();
        foreach (var (piece, _) in m_debris) piece.SetActive(false);
        Owner.Jump();
        WinCameraBack();
        (RightInput, LeftInput, UsedBrake) = (false, false, false);
        // Raised last, so that listeners find the reset complete.
        WasReset?.Invoke();
    }

    /// <summary>Every wheel back to its mount; before the start line it stands on the platform.</summary>
    public void ResetWheelPositions()
    {
        // Axles go first: they restore the wheel radius, from which ResetWheel takes the height
        // above the platform.
        foreach (var axle in m_axles) ResetAxle(axle);
        foreach (var joint in m_wheelJoints) ResetWheel(joint);
    }

    public void ResetAntennaSections()
    {
        foreach (var section in m_antennaSections) section.Reset();
        m_bombAudioStarted = false;
    }

    /// <summary>A ghost can't lose its mascot while it follows its recording.</summary>
    public void SetAntennaInvincibility(bool isInvincible)
    {
        foreach (var section in m_antennaSections) section.m_invincible = isInvincible;
    }

    /// <summary>After so many physics steps.</summary>
    public void ForceAntennaBreak(int steps)
    {
        SetAntennaInvincibility(false);
        // The count is taken down by StepAntenna; ResetPosition writes -1 to cancel one that is
        // still running.
        m_forceMascotBreak = steps;
    }

    private static SceneObject? StartPlatform => Game.Course?.StartPlatform;

    private static Vector2 OnPlatform(Vector2 place, float height)
    {
        if (StartPlatform is not { } platform) return place with { Y = height };
        // Only the height in the platform's axes is replaced, so the wheel keeps its place along a
        // sloping platform. On a level one at height 3, a radius of 0.5 puts the wheel's centre at
        // 3.5. Without a platform the height counts from 0 of the world.
        var above = platform.Pose.ToLocal(new Vector3(place, 0));
        var standing = platform.Pose.ToWorld(above with { Y = height });
        return new Vector2(standing.X, standing.Y);
    }

    private static void HoldShell(Body shell, in Pose place)
    {
        shell.Motion = BodyMotion.Kinematic;
        shell.Place(new Vector2(place.Position.X, place.Position.Y), place.Angle);
        // Takes away the speed left over from the last run.
        shell.Stop();
    }

    private static void ResetAxle(Axle axle)
    {
        axle.m_broken = false;
        ResetAxleWheel(axle, axle.m_right);
        ResetAxleWheel(axle, axle.m_left);
    }

    private static void ResetAxleWheel(Axle axle, AxleWheel side)
    {
        if (side.m_wheel.IsAlive()) side.m_wheel.LocalPosition = side.m_wheelStartPos;
        if (side.m_wheelCollider.Get<CircleCollider>() is { } circle) circle.Radius = axle.m_wheelRadius;
    }

    private void ResetWheel(WheelJoint joint)
    {
        var wheel = joint.Connected!;
        var place = RigidBodyNear.ToWorld(joint.Anchor);
        // Runners stay at their anchor, even on the platform. The test looks at the near shell,
        // not at the wheel, so all sprung wheels of a vehicle are treated alike.
        if (!IsRunner(joint) && RigidBodyNear.Position.X < 0 && wheel.Owner.Get<CircleCollider>() is { } circle)
            place = OnPlatform(place, circle.Radius);
        wheel.Place(place, wheel.Angle);
        wheel.Stop();
        if (wheel.Owner.Tag != Tags.k_runner) wheel.Mass = m_wheelMass;
        joint.IsEnabled = true;
    }

    /// <summary>All that an explosion takes out of the simulation.</summary>
    private IEnumerable<Body> BodiesOfRun()
    {
        // Explode switches these bodies off and ResetPosition switches them on again; sharing one
        // list keeps the two in step.
        foreach (var axle in m_axles)
        {
            yield return axle.m_left.m_wheelCollider.Require<Body>();
            yield return axle.m_right.m_wheelCollider.Require<Body>();
        }
        yield return RigidBodyNear;
        yield return RigidBodyFar;
        foreach (var runner in m_runners) yield return runner.Joint.Connected!;
    }

    private void ForgetContacts()
    {
        // This list holds the detectors of the runners too, not just those of the shells.
        foreach (var detector in m_groundDetectorsShell) Forget(detector);
        foreach (var axle in m_axles)
        {
            Forget(axle.m_left.m_groundDetector);
            Forget(axle.m_right.m_groundDetector);
        }
    }

    private static void Forget(GroundDetector? detector)
    {
        // A side has no detector when no joint carries its collider.
        if (detector == null) return;
        detector.IsGrounded = detector.IsTouchingRavineDeathTrigger = detector.IsTouchingExplosionDeathTrigger = false;
    }
}
