/*
 * Ends a run once the physics step finds the mascot lost or a death trigger touched. Die marks the
 * vehicle dead, lets it explode or fall, and for a player outside a replay EndRun asks the course,
 * settles the cause and stops the motors. ResetPosition makes the vehicle whole again and resumes
 * simulating its bodies.
 */
namespace BobbleRally;

public sealed partial class TruckController
{
    private const float k_debrisFloor = 50;

    private CauseOfDeath m_causeOfDeath;

    public void LoadDeathEffect() => m_explosion.Load();

    public void UnloadDeathEffect() => m_explosion.Unload();

    // In a ravine the vehicle falls out of sight in one piece.
    private void Die(bool isMascotLost)
    {
        IsDead = true;
        if (m_ravineDeathTrigger) LoseCamera();
        if (isMascotLost) ForceAntennaBreak(0);
        if (m_explosion.IsLoaded && !m_ravineDeathTrigger) Explode();
        if (IsPlayer && !m_isReplay) EndRun(isMascotLost);
    }

    private void Explode()
    {
        foreach (var body in BodiesOfRun()) body.IsSimulated = false;
        m_wreck.ThrowOut();
        m_visible.Show(false);
        m_explosion.Play(
            m_antenna.PlaceOfFoot ?? m_nearPhysicsShell!.Position, RigidBodyNear.Velocity,
            side: IsPlayer ? CollisionLayers.k_player : CollisionLayers.k_opponent);
        FeelCrash();
        Exploded?.Invoke();
    }

    private void EndRun(bool isMascotLost)
    {
        // A lost mascot outranks both triggers. After a final standstill, for which GiveUp lights
        // the antenna, the loss counts as Stuck.
        var cause = isMascotLost ? m_standstill.IsFinal ? BobbleRally.CauseOfDeath.Stuck : BobbleRally.CauseOfDeath.Mascot
            : m_explosionDeathTrigger ? BobbleRally.CauseOfDeath.Exploded
            : BobbleRally.CauseOfDeath.Fell;
        // If the course refuses, the vehicle stays dead, but no cause is kept and Died isn't
        // raised.
        if (HasFinished || Game.Course is { } course && !course.EndRun(this, cause)) return;
        m_causeOfDeath = cause;
        DisableFlame();
        m_drivetrain.Stop();
        m_wheels.StopMotors();
        Died?.Invoke();
    }

    /// <summary>What fell out of the level needn't be simulated any more.</summary>
    private void DropFallenDebris()
    {
        if (Game.Course is not { } course) return;
        // With the lowest point at -20, debris is switched off below -70.
        foreach (var detector in DebrisGroundDetectors)
            if (detector.Owner.IsActive && detector.Owner.Position.Y < course.LowestPointInLevel - k_debrisFloor) detector.Owner.SetActive(false);
    }
}
