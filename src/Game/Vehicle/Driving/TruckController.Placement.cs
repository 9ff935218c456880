using System.Numerics;
using Engine;

namespace BobbleRally;

public sealed partial class TruckController
{
    private bool m_isReplay;

    /// <summary>
    /// Puts the vehicle at a point, whole and with a full tank. The shells stay held until the race starts. Before the start line, the point
    /// is one of the start platform.
    /// </summary>
    public void ResetPosition(float x, float y, bool isReplay)
    {
        var place = StartPlatform.PoseAt(x, y);
        HoldShell(RigidBodyNear, place);
        HoldShell(RigidBodyFar, place);
        m_visible.FollowShells();
        m_visible.Show(true);
        ResetWheelPositions();
        BeginRun(isReplay);
        m_antenna.CancelForcedBreak();
        ResetAntennaSections();
        foreach (var body in BodiesOfRun()) body.IsSimulated = true;
        ForgetContacts();
        m_touchdown.Forget();
        m_landingDust.Forget();
        m_slowBeat.End();
        m_wreck.PutAway();
        Owner.Jump();
        WinCameraBack();
        WasReset?.Invoke();
    }

    /// <summary>Every wheel back to its mount; before the start line it stands on the platform.</summary>
    public void ResetWheelPositions()
    {
        foreach (var axle in m_axles) axle.Mend();
        m_visible.Reset();
        m_wheels.PutOnMounts(RigidBodyNear);
    }

    public void ResetAntennaSections() => m_antenna.Reset();

    /// <summary>A ghost can't lose its mascot while it follows its recording.</summary>
    public void SetAntennaInvincibility(bool isInvincible) => m_antenna.SetInvincible(isInvincible);

    /// <summary>The antenna breaks after so many physics steps.</summary>
    public void ForceAntennaBreak(int steps) => m_antenna.ForceBreak(steps);

    private static void HoldShell(Body shell, in Pose place)
    {
        shell.Motion = BodyMotion.Kinematic;
        shell.Place(new Vector2(place.Position.X, place.Position.Y), place.Angle);
        shell.Stop();
    }

    private void BeginRun(bool isReplay)
    {
        m_isReplay = isReplay;
        m_fuel.Fill();
        m_standstill.Forget();
        CourseDistance = 0;
        IsDead = RightInput = LeftInput = UsedBrake = false;
    }

    /// <summary>All that an explosion takes out of the simulation.</summary>
    private IEnumerable<Body> BodiesOfRun()
    {
        foreach (var axle in m_axles)
            foreach (var side in axle.m_sides) yield return side.m_wheelCollider.Require<Body>();
        yield return RigidBodyNear;
        yield return RigidBodyFar;
        foreach (var runner in m_wheels.Runners) yield return runner.Joint.Connected!;
    }

    private void ForgetContacts()
    {
        foreach (var detector in m_groundDetectorsShell) Forget(detector);
        foreach (var axle in m_axles)
            foreach (var side in axle.m_sides) Forget(side.m_groundDetector);
    }

    private static void Forget(GroundDetector? detector)
    {
        if (detector != null) detector.IsGrounded = detector.IsTouchingRavineDeathTrigger = detector.IsTouchingExplosionDeathTrigger = false;
    }
}
