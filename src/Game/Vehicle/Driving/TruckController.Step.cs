using Engine;

namespace BobbleRally;

public sealed partial class TruckController
{
    private const float k_tooSteep = 62;        // degrees; no ramp is
    private const float k_hop = 1;              // seconds; wheels that struggle leave the ground for less

    private bool m_ravineDeathTrigger, m_explosionDeathTrigger;

    /// <summary>Reads what the detectors saw in the last step, then tells wheels and shells what to do in the next one.</summary>
    protected override void OnPhysicsStep(float seconds)
    {
        ReadDetectors();
        bool isOnBody = m_groundDetectorsShell.Exists(static detector => detector.IsCarried);
        if (!IsDead) m_touchdown.Step(m_axles, RigidBodyNear, m_allRigidbodies, isOnBody, m_drivetrain.TopSpeed, seconds);
        foreach (var axle in m_axles) StrayWheels.PutBack(axle, RigidBodyNear);
        foreach (var runner in m_wheels.Runners) StrayWheels.PutBack(runner, RigidBodyNear);
        GiveUp(seconds);
        bool isMascotLost = m_antenna.Step(isHeard: IsPlayer && !IsDead, isOverRavine: m_ravineDeathTrigger);
        isMascotLost |= ReadDevelopmentKeys();
        if (!IsDead && (isMascotLost || m_ravineDeathTrigger || m_explosionDeathTrigger)) Die(isMascotLost);
        DropFallenDebris();
        AverageWheelSlip = m_wheelSpray.Show(!IsDead);
        m_impacts.Show(seconds);
        m_dustTrail.Show(RigidBodyNear.Velocity, mayThrow: IsPlayer && !IsDead, seconds);
        m_landingDust.Show(RigidBodyNear.Velocity, seconds);
        if (m_tank) TankTrack.JoinWheels(m_axles, AreWheelsGrounded);
        BurnFuel(seconds);
        m_drivetrain.BrakeLeft = StandsInFront && !StandsBehind ? NoseStand.BrakeLeft(m_axles, RigidBodyNear) : 1;
        m_drivetrain.Command(RightInput && !StandsOnTail, IsBraking, seconds);
        m_exhausts.Switch(RightInput);
        UsedBrake |= LeftInput;
        foreach (var axle in m_axles)
        {
            m_wheels.HardenSprings(axle);
            m_drivetrain.Drive(axle);
        }
        TurnInAir(seconds);
    }

    /// <summary>With more gas the vehicle would drive on like that until the mascot touches the ground. Without, it comes down again.</summary>
    private bool StandsOnTail => AreWheelsGrounded && !StandsInFront && MathF.IEEERemainder(RigidBodyNear.Angle, 360) is > k_tooSteep and < 180 - k_tooSteep;

    /// <summary>On the brake alone, at a red sign, or behind the start line until there was a wall: the gas still leads on.</summary>
    internal bool IsWaiting => IsBraking && (DrivesUpright || PlayerPosition < 0);

    /// <summary>A run that can't go on needn't wait for the fuel to run out. A ghost's ends with its recording.</summary>
    private void GiveUp(float seconds)
    {
        bool isOnWheels = StandsInFront || StandsBehind, isDriven = RightInput || LeftInput;
        bool isSteep = MathF.Abs(MathF.IEEERemainder(RigidBodyNear.Angle, 360)) > k_tooSteep, touches = isOnWheels || AreShellsGrounded;
        bool isFlying = !touches && m_airControl.Pedals.AirTime > k_hop;
        m_standstill.Step(RigidBodyNear, isStanding: isOnWheels && (isDriven || !isSteep), touches, isDriven && !isFlying && !IsWaiting, seconds);
        if (m_standstill.IsFinal && IsPlayer && !m_isReplay && !IsDead && !HasFinished) m_antenna.Light();
    }

    private void ReadDetectors()
    {
        AreWheelsGrounded = StandsInFront = StandsBehind = AreShellsGrounded = m_ravineDeathTrigger = m_explosionDeathTrigger = false;
        float hardest = 0;
        foreach (var detector in m_groundDetectorsShell)
        {
            hardest = MathF.Max(hardest, detector.Blow);
            AreShellsGrounded |= detector.IsGrounded;
            AreWheelsGrounded |= detector.IsOnWheelieBar;
            ReadDeathTriggers(detector);
        }
        if (hardest > 0) Impacted?.Invoke(hardest * hardest);
        float middle = (m_axles[0].Mount + m_axles[^1].Mount) / 2;
        foreach (var axle in m_axles)
        {
            AreWheelsGrounded |= axle.IsGrounded;
            StandsInFront |= axle.IsGrounded && axle.Mount >= middle;
            StandsBehind |= axle.IsGrounded && axle.Mount <= middle;
            foreach (var side in axle.m_sides) ReadDeathTriggers(side.m_groundDetector);
        }
    }

    private void ReadDeathTriggers(GroundDetector? detector)
    {
        if (detector == null) return;
        m_ravineDeathTrigger |= detector.IsTouchingRavineDeathTrigger;
        m_explosionDeathTrigger |= detector.IsTouchingExplosionDeathTrigger;
    }

    /// <summary>For developers: F puts the vehicle back on its wheels, the space bar fills the tank and B loses the mascot.</summary>
    private bool ReadDevelopmentKeys()
    {
        if (!BraskCore.IsDevelopmentBuild) return false;
        if (World.Input.IsHeld(Key.F)) ResetPosition(PlayerPosition, PlayerHeight + 0.5f, false);
        if (World.Input.IsHeld(Key.Space)) RefillFuel();
        return World.Input.IsHeld(Key.B);
    }

    private void BurnFuel(float seconds)
    {
        if (IsDead || m_fuel.IsEmpty) RightInput = LeftInput = false;
        else if (IsPlayer && Game.Course is { BurnsFuel: true }) m_fuel.Burn(seconds);
    }

    private void TurnInAir(float seconds)
    {
        bool isSwapped = World.Find<GameSettings>() is { InvertedControls: true };
        m_airControl.Step(RigidBodyNear, RigidBodyFar, RightInput, LeftInput, isSwapped, AreWheelsGrounded, AreShellsGrounded, seconds);
    }
}
