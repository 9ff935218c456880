using Engine;

namespace BobbleRally;

/// <summary>Turns what a vehicle does into what is heard of it. It hangs below the vehicle's visible body.</summary>
public sealed class TruckAudio : Component
{
    private const float k_opponentPitch = 0.75f, k_opponentVolume = 0.65f, k_opponentReach = 70, k_opponentWheelsReach = 35;
    private const float k_engineToIdle = 3.7f;      // so much faster the motor turns in the engine's loop
    private const float k_softImpact = 0.35f, k_lowestImpact = 0.9f, k_highestImpact = 1.1f;
    private const float k_softLanding = 0.22f, k_highLanding = 1.15f, k_lowLanding = 0.9f, k_betweenLandings = 0.1f;
    private const float k_quietest = 0.5f;
    private const float k_slowMotor = 0.5f, k_slowing = 0.15f;     // how far the motor gets slower together with time, and the share of the way in each frame
    private const float k_motor = 1.2f;
    private const float k_quick = 0.8f, k_rush = 1.2f;          // times the top speed: where a rush begins, and where it is greatest
    private const float k_quickMotor = 0.3f, k_rushingMotor = 0.9f;     // the least that the throttle's envelopes give there while there is gas
    private const float k_makeWay = 0.8f;                       // how much of the motor makes way for sliding wheels
    private const float k_debrisMinSpacing = 1, k_debrisMaxSpacing = 3;

    // Nothing in a race is as loud as the end of the player's own vehicle. Then all is still until the mascot has come down and looked up.
    private const float k_ownExplosion = 1.5f, k_hush = 2.4f, k_still = 0.2f;      // with complete silence, players would think that the sound is off
    private const float k_forget = 0.3f;            // seconds in which the end of the last race fades when the next one begins
    private const float k_underWater = 0.3f, k_bubbles = 0.55f, k_sinking = 1.5f;

    // Set by the template.
    internal TruckAudioData m_data = null!;
    internal AudioSource m_engineLoop = null!, m_idleLoop = null!, m_shellImpact = null!, m_splash = null!, m_bubbles = null!;
    internal AudioSource[] m_landing = [], m_alongGround = [], m_crooked = [], m_explosion = [], m_debris = [];
    internal AudioClip[] m_smallImpactClips = [], m_mediumImpactClips = [], m_bigImpactClips = [];
    internal ExhaustAudio m_exhaust = null!;
    internal WheelAudio m_wheels = null!;
    internal Signature m_signature = null!;

    private TruckController m_truckController = null!;
    private EngineEnvelopes m_envelopes = null!;
    private Excitement m_excitement = new();
    private Gearbox m_gearbox = null!;
    private RouterSubscription? m_subscription;
    private VolumeMultiplier m_targetMultiplier = VolumeMultiplier.None;
    private float m_audioVolumeMultiplier = 1, m_basePitchMultiplier = 1, m_baseVolumeMultiplier = 1, m_linger = 1, m_rush;
    private double m_lastLanding;
    private AudioSource? m_lastThump, m_lastTouchdown, m_lastExplosion;
    private AudioClip? m_lastImpact;

    [ForPhones] public SceneObject TruckObject => m_truckController.Owner;

    private bool IsEngineOn => !m_truckController.IsDead && m_truckController.FuelLevel > 0;

    /// <summary>The sounds begin from silence, also after each reset of the vehicle.</summary>
    public void Start()
    {
        IsEnabled = true;
        if (m_truckController.IsPlayer) SoundLikePlayer();
        else SoundLikeOpponent();
        m_envelopes = new EngineEnvelopes(m_data, World.Audio.Random);
        m_gearbox = new Gearbox(m_signature.Gears ?? m_data.Gears);
        m_excitement.End();
        m_engineLoop.Volume = 0;
        m_idleLoop.Play();
        m_engineLoop.Play();
        m_wheels.Start();
    }

    private void StartAgain()
    {
        if (m_truckController.IsPlayer) Hush.End(World);
        foreach (var sound in (ReadOnlySpan<AudioSource>)[.. m_explosion, .. m_debris, m_splash, m_bubbles]) sound.Stop(k_forget);
        Start();
    }

    /// <summary>All is silent until the next start; only an explosion rings out.</summary>
    public void StopAudio()
    {
        IsEnabled = false;
        m_engineLoop.Stop();
        m_idleLoop.Stop();
        m_wheels.Stop();
        m_exhaust.Stop();
        m_signature.Stop();
    }

    /// <param name="magnitude">Squared speed.</param>
    public void Impact(float magnitude)
    {
        var clips = magnitude > m_data.ImpactThresholds[2] ? m_bigImpactClips
            : magnitude > m_data.ImpactThresholds[1] ? m_mediumImpactClips
            : magnitude > m_data.ImpactThresholds[0] ? m_smallImpactClips : [];
        if (clips.Length == 0 || m_shellImpact.IsPlaying) return;
        m_shellImpact.Pitch = World.Audio.Random.Between(k_lowestImpact, k_highestImpact);
        float strength = MathF.Min(MathF.Sqrt(magnitude / m_data.ImpactThresholds[2]), 1);
        m_excitement.Strike(strength);
        m_shellImpact.PlayOneShot(World.Audio.Random.PickOther(clips, ref m_lastImpact), MathF.Max(strength, k_softImpact));
    }

    /// <summary>Fat tyres on the ground: the harder, the louder and deeper. Two wheels of an axle are one thump.</summary>
    public void Land(float strength)
    {
        if (Time.Now - m_lastLanding < k_betweenLandings) return;
        m_lastLanding = Time.Now;
        m_excitement.Strike(strength);
        var thump = World.Audio.Random.PickOther(m_landing, ref m_lastThump);
        thump.Volume = float.Lerp(k_softLanding, 1, strength) * m_baseVolumeMultiplier;
        thump.Pitch = float.Lerp(k_highLanding, k_lowLanding, strength);
        thump.Play();
        m_signature.Play(SignatureData.Moment.Landing);
    }

    /// <summary>Wheels along the ground are heard as air that rushes past, without a thump; a nose or a tail in the ground, as what it is.</summary>
    /// <param name="worth">From 1, along the ground, to -1.</param>
    public void TouchDown(float worth)
    {
        if (MathF.Abs(worth) < Touchdown.k_plain) return;
        m_excitement.Strike(MathF.Abs(worth));
        if (worth > 0) m_lastLanding = Time.Now;
        var sound = World.Audio.Random.PickOther(worth > 0 ? m_alongGround : m_crooked, ref m_lastTouchdown);
        sound.Volume = float.Lerp(k_quietest, 1, MathF.Abs(worth)) * m_baseVolumeMultiplier;
        sound.Play();
    }

    public void Explode()
    {
        World.Audio.Random.PickOther(m_explosion, ref m_lastExplosion).Play();
        foreach (var piece in m_debris) piece.Play(World.Audio.Random.Between(k_debrisMinSpacing, k_debrisMaxSpacing));
        if (m_truckController.IsPlayer) Hush.Fall(World, k_hush, to: k_still);
        StopAudio();
    }

    /// <summary>Water closes over the vehicle: what was loud is far away, and bubbles rise.</summary>
    public void Splash()
    {
        m_splash.Play();
        if (!m_truckController.IsPlayer) return;
        m_bubbles.Play(k_bubbles);
        Hush.Fall(World, k_sinking, to: k_underWater);
    }

    public void FuelRefill() => EventRouter.Global.RouteEvent(AudioEventCode.FuelCollected);

    public void TransitionToMainSnapshot() => World.Audio.TransitionTo(Game.InGameAudioSnapshot, seconds: 0.5f);

    protected override void OnCreated()
    {
        m_truckController = Owner.FindAbove<TruckController>()!;
        m_truckController.Impacted += Impact;
        m_truckController.Landed += Land;
        m_truckController.TouchedDown += TouchDown;
        m_truckController.Splashed += Splash;
        m_truckController.Exploded += Explode;
        m_truckController.Refuelled += FuelRefill;
        m_truckController.Died += TransitionToMainSnapshot;
        m_truckController.WasReset += StartAgain;
        m_truckController.TransformNear!.Add<BoostDetector>().Boosted += Boost;
    }

    protected override void OnStarted()
    {
        m_subscription = EventRouter.Global.Subscribe(OnSetVideoPlayingVolumeMultiplier, AudioEventCode.SetVideoPlayingVolumeMultiplier);
        Start();
    }

    protected override void OnFrame()
    {
        m_audioVolumeMultiplier = Math.Clamp(m_targetMultiplier.Approach(m_audioVolumeMultiplier, 1, Time.RealDelta), 0, 1);
        var truck = m_truckController;
        float speed = truck.RigidBodyNear.Velocity.Length();
        bool isRevving = truck.RightInput || truck.LeftInput;
        m_gearbox.Advance(speed, isRevving, truck.AreWheelsGrounded, Time.Delta);
        m_envelopes.Advance(isRevving, truck.AreWheelsGrounded, m_gearbox.IsRolling && IsEngineOn, Time.Delta);
        m_rush = truck.AreWheelsGrounded ? Math.Clamp((speed / truck.TopSpeed - k_quick) / (k_rush - k_quick), 0, 1) : 0;
        m_excitement.Advance(isRevving, truck.AreWheelsGrounded, m_rush, truck.AverageWheelSlip, Time.Delta);
        m_linger += (float.Lerp(1, (float)World.Own<Pace>().Tempo * Time.Scale, k_slowMotor) - m_linger) * k_slowing;
        SoundEngine();
        SoundIdle();
        float squeal = truck.Ground?.Squeal ?? 1;
        m_wheels.Advance(speed, truck.AverageWheelSlip, truck.AreWheelsGrounded, squeal, m_audioVolumeMultiplier * m_baseVolumeMultiplier, Time.Delta);
        m_exhaust.Advance(truck.ExhaustFlamesPlaying, m_audioVolumeMultiplier, Time);
        m_signature.Advance(truck, speed, m_audioVolumeMultiplier * m_excitement.Volume);
    }

    protected override void OnDestroyed() => m_subscription?.Dispose();

    private void Boost()
    {
        m_exhaust.Boost();
        m_excitement.Strike(1);
    }

    // What a hush is for is heard through it. The music follows the player's own excitement.
    private void SoundLikePlayer()
    {
        m_excitement = World.Own<Excitement>();
        foreach (var explosion in m_explosion)
        {
            explosion.Group = AudioGroup.Interface;
            explosion.Volume = k_ownExplosion;
        }
        m_splash.Group = m_bubbles.Group = AudioGroup.Interface;
    }

    private void SoundLikeOpponent()
    {
        m_basePitchMultiplier = k_opponentPitch;
        m_baseVolumeMultiplier = k_opponentVolume;
        foreach (var explosion in m_explosion) explosion.Volume = k_opponentVolume;
        foreach (var component in Owner.Components)
            if (component is AudioSource source) source.Reach = k_opponentReach;
        m_wheels.Reach = k_opponentWheelsReach;
    }

    // The envelopes know only the throttle, and sink the longer it is held. How fast the motor turns is the gearbox's to say.
    private void SoundEngine()
    {
        float least = m_truckController.RightInput ? float.Lerp(k_quickMotor, k_rushingMotor, m_rush) : 0;
        m_engineLoop.Volume = m_data.VolumeMapping.At(MathF.Max(m_envelopes.Volume, least)) * m_gearbox.Pull * m_baseVolumeMultiplier * m_audioVolumeMultiplier;
        m_engineLoop.Pitch = (1 + m_data.PitchMapping.At(m_envelopes.Pitch)) * m_basePitchMultiplier;
        m_engineLoop.Tune = m_gearbox.Pitch * m_linger;
        m_engineLoop.Gain = k_motor * m_excitement.Volume * (1 - k_makeWay * m_wheels.Sliding);
    }

    // The quieter the engine, the more is heard of its idling.
    private void SoundIdle()
    {
        if (!IsEngineOn) m_idleLoop.Stop();
        else if (!m_idleLoop.IsPlaying) m_idleLoop.Play();
        m_idleLoop.Volume = m_data.VolumeMapping.At(m_data.IdleLevel.GetVolume(m_envelopes.Volume)) * m_baseVolumeMultiplier * m_audioVolumeMultiplier;
        m_idleLoop.Pitch = 1 + m_data.IdleLevel.GetPitch(m_envelopes.Volume);
        m_idleLoop.Tune = m_gearbox.Pitch * m_linger * k_engineToIdle;
    }

    private void OnSetVideoPlayingVolumeMultiplier(Enum enumValue, object? parameter) =>
        m_targetMultiplier = VolumeMultiplier.Read(parameter);
}
