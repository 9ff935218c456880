/*
 * Brings a vehicle from a burning fuse or a broken antenna to its end. StepAntenna keeps the
 * antenna sections in one state and tells whether the mascot is lost; Die then marks the vehicle
 * dead, loses the camera in a ravine or sets off the explosion elsewhere, and passes the player's
 * own run to EndRun. The explosion needs the effect that LoadDeathEffect made beforehand,
 * otherwise it is skipped. What Explode switches off stays off until ResetPosition undoes it.
 */
using System.Numerics;
using Engine;

namespace BobbleRally;

public sealed partial class TruckController
{
    private const float k_blastSeconds = 0.1f, k_mostDebrisSpin = 720, k_debrisFloor = 50, k_blastDrift = 0.8f;

    private bool m_ravineDeathTrigger, m_explosionDeathTrigger;

    /// <summary>Physics steps until the antenna is broken by force; -1 is never.</summary>
    private int m_forceMascotBreak = -1;
    private SceneObject? m_deathEffect;
    private CauseOfDeath m_causeOfDeath;

    public void LoadDeathEffect()
    {
        if (World.Templates.Find("ExplosionDeath") is not { } template)
        {
            World.Log(LogKind.Warning, "No death effect found with name ExplosionDeath");
            return;
        }
        m_deathEffect = World.Create(template);
        (m_deathEffect.Tag, m_deathEffect.IsKept) = (Tags.k_truckAsset, true);
    }

    public void UnloadDeathEffect()
    {
        m_deathEffect?.Destroy();
        // Without a live effect Die skips the explosion.
        m_deathEffect = null;
    }

    protected override void OnDestroyed()
    {
        // The wheel and death effects are made through World.Create and marked as kept, so the
        // vehicle takes them down itself.
        UnloadWheelEffect();
        UnloadImpactEffects();
        UnloadDeathEffect();
    }

    /// <summary>A fuse that burns in one section burns in all, and one broken section breaks them all. True when the mascot is lost.</summary>
    private bool StepAntenna()
    {
        if (m_antennaSections.Count == 0) return false;
        bool isPrimed = false, isBroken = false;
        foreach (var section in m_antennaSections) isPrimed |= section.Primed;
        if (isPrimed) SpreadFuse();
        foreach (var section in m_antennaSections) isBroken |= section.m_broken;
        // The ravine holds back only the countdown; a section that is really broken still breaks
        // the others. isBroken was read before ForceBreak, so a break by countdown doesn't show in
        // this step's result.
        if (isBroken || m_forceMascotBreak == 0 && !m_ravineDeathTrigger)
            foreach (var section in m_antennaSections) section.ForceBreak();
        // After ForceAntennaBreak(2) the steps see 2, 1 and 0, and the third one breaks the
        // antenna. Then the count rests at -1.
        m_forceMascotBreak = Math.Max(-1, m_forceMascotBreak - 1);
        return isBroken;
    }

    private void SpreadFuse()
    {
        // The flag is set even when no sound is played, so a fuse that starts on a ghost or a dead
        // player stays silent until the antenna is reset.
        if (!m_bombAudioStarted && IsPlayer && !IsDead) EventRouter.Global.RouteEvent(AudioEventCode.BombTimer);
        m_bombAudioStarted = true;
        foreach (var section in m_antennaSections) section.Primed = true;
    }

    // In a ravine it falls out of sight in one piece.
    private void Die(bool isMascotLost)
    {
        IsDead = true;
        if (m_ravineDeathTrigger) LoseCamera();
        // A count of 0 lets the next StepAntenna break all sections, with invincibility lifted.
        if (isMascotLost) ForceAntennaBreak(0);
        if (m_deathEffect.IsAlive() && !m_ravineDeathTrigger) Explode(m_deathEffect);
        // Ghosts and replays get the effects above, but they have no run to end.
        if (IsPlayer && !m_isReplay) EndRun(isMascotLost);
    }

    private void EndRun(bool isMascotLost)
    {
        // The first match counts: a mascot lost in an explosion trigger is still Mascot, and Fell
        // is what remains.
        var cause = isMascotLost ? BobbleRally.CauseOfDeath.Mascot
            : m_explosionDeathTrigger ? BobbleRally.CauseOfDeath.Exploded
            : BobbleRally.CauseOfDeath.Fell;
        if (HasFinished || Game.Course is { } course && !course.EndRun(this, cause)) return;
        m_causeOfDeath = cause;
        DisableFlame();
        StopMotor();
        Died?.Invoke();
    }

    private void Explode(SceneObject effect)
    {
        effect.Position = m_antennaSections.Count > 0 ? m_antennaSections[^1].Owner.Position : m_nearPhysicsShell!.Position;
        foreach (var body in BodiesOfRun()) body.IsSimulated = false;
        // Pieces that are switched on already keep their flight.
        foreach (var (piece, place) in m_debris)
            if (!piece.IsSwitchedOn) ThrowOut(piece, place);
        ShowShell(false);
        // The cloud drifts on at 0.8 of the vehicle's velocity, so 10 becomes 8.
        foreach (var particles in effect.FindAllBelow<ParticleSystem>()) particles.Drift = new Vector3(RigidBodyNear.Velocity, 0) * k_blastDrift;
        effect.Get<ParticleSystem>()?.Play();
        Exploded?.Invoke();
        string side = IsPlayer ? CollisionLayers.k_player : CollisionLayers.k_opponent;
        var layers = World.Physics.Layers;
        // The force is given only the three layers of this vehicle's own side.
        effect.Get<ExplosionController>()?.TriggerExplosionForce(
            layers[CollisionLayers.Only(side)] | layers[CollisionLayers.Near(side)] | layers[CollisionLayers.Far(side)], k_blastSeconds);
    }

    private void ThrowOut(SceneObject piece, Vector3 place)
    {
        var shell = m_nearPhysicsShell!.Pose;
        // The place was measured from the near shell at setup, so the piece starts from its mount
        // however the shell is turned now.
        piece.Pose = shell with { Position = shell.ToWorld(place) };
        piece.SetActive(true);
        piece.Jump();
        if (piece.Get<Body>() is not { } body) return;
        body.Velocity = RigidBodyNear.Velocity;
        body.AngularVelocity = World.Random.Between(-k_mostDebrisSpin, k_mostDebrisSpin);
    }

    /// <summary>What fell out of the level needn't be simulated any more.</summary>
    private void DropFallenDebris()
    {
        if (Game.Course is not { } course) return;
        // With a lowest point of -20, a piece is switched off below -70.
        foreach (var detector in DebrisGroundDetectors)
            if (detector.Owner.IsActive && detector.Owner.Position.Y < course.LowestPointInLevel - k_debrisFloor) detector.Owner.SetActive(false);
    }

    private void ShowShell(bool isVisible)
    {
        // Hides the renderers only; the shell objects stay active.
        foreach (var part in m_shellMeshRenderers) part.IsEnabled = isVisible;
    }

    /// <summary>F puts it back on its wheels, the space bar fills the tank and B loses the mascot, for whoever builds the game.</summary>
    private bool ReadDevelopmentKeys()
    {
        if (!BraskCore.IsDevelopmentBuild) return false;
        // F and the space bar act here at once, while B is only handed back to the caller.
        if (World.Input.IsHeld(Key.F)) ResetPosition(PlayerPosition, PlayerHeight + 0.5f, false);
        if (World.Input.IsHeld(Key.Space)) RefillFuel();
        return World.Input.IsHeld(Key.B);
    }
}
