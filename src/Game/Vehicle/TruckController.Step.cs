using Engine;

namespace BobbleRally;

public sealed partial class TruckController
{
    /// <summary>Reads what the detectors saw in the last step, then tells wheels and shells what to do in the next one.</summary>
    protected override void OnPhysicsStep(float seconds)
    {
        AreWheelsGrounded = AreShellsGrounded = m_ravineDeathTrigger = m_explosionDeathTrigger = false;
        ReadShells();
        foreach (var axle in m_axles)
        {
            ReadAxle(axle);
            KeepWheelsInPlace(axle);
        }
        foreach (var runner in m_runners) KeepInPlace(runner);
        bool isMascotLost = StepAntenna();
        isMascotLost |= ReadDevelopmentKeys();
        if (!IsDead && (isMascotLost || m_ravineDeathTrigger || m_explosionDeathTrigger)) Die(isMascotLost);
        DropFallenDebris();
        ShowSlip();
        ShowImpacts(seconds);
        if (m_tank) JoinTracks();
        BurnFuel(seconds);
        CommandMotor(seconds);
        foreach (var axle in m_axles)
        {
            Drive(axle, axle.m_left);
            Drive(axle, axle.m_right);
        }
        if (!AreWheelsGrounded) TurnInAir();
    }

    private void ReadShells()
    {
        float hardest = 0;
        foreach (var detector in m_groundDetectorsShell)
        {
            hardest = MathF.Max(hardest, detector.RelativeVelocity.LengthSquared());
            AreShellsGrounded |= detector.IsGrounded;
            ReadDeathTriggers(detector);
        }
        if (hardest > 0) Impacted?.Invoke(hardest);
    }

    private void ReadAxle(Axle axle)
    {
        AreWheelsGrounded |= axle.IsGrounded;
        ReadDeathTriggers(axle.m_left.m_groundDetector);
        ReadDeathTriggers(axle.m_right.m_groundDetector);
    }

    private void ReadDeathTriggers(GroundDetector? detector)
    {
        if (detector == null) return;
        m_ravineDeathTrigger |= detector.IsTouchingRavineDeathTrigger;
        m_explosionDeathTrigger |= detector.IsTouchingExplosionDeathTrigger;
    }
}
