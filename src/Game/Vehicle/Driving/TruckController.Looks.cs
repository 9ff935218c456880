using Engine;

namespace BobbleRally;

// How the vehicle looks, and what it tells the race camera.
public sealed partial class TruckController
{
    private const string k_trigger = "Trigger";
    private const float k_bodyLine = 1, k_mascotLine = 1.2f;        // what has to be protected is small, and found first

    internal Animator? m_onCoinTrigger, m_onFuelTrigger;
    internal TouchLook? m_touchLook;
    internal CoveredParts? m_covered;

    private string m_previousEnvironmentType = "Default";
    private RoadDirt? m_dirt;

    /// <summary>The level names it: "City", "Canyon" or "Forest".</summary>
    public string EnvironmentType { get; set; } = "Default";

    /// <summary>The ground that the vehicle drives on; none outside of a world.</summary>
    internal GroundData? Ground { get; private set; }

    /// <summary>The metal of the vehicle's prestige; none without prestige.</summary>
    public Color? Metal
    {
        get;
        set
        {
            field = value;
            WearHonours();
        }
    }

    /// <summary>What the vehicle's better parts have let grow on it; nothing on ghosts.</summary>
    public Growth Growth
    {
        get;
        set
        {
            field = value;
            WearHonours();
        }
    }

    public bool ExhaustFlamesPlaying => m_exhausts.IsBurning;

    [ForPhones] public void EnableFlame() => m_exhausts.Switch(true);

    public void DisableFlame() => m_exhausts.Switch(false);

    public void TriggerCoin() => m_onCoinTrigger?.SetTrigger(k_trigger);

    public void TriggerFuel() => m_onFuelTrigger?.SetTrigger(k_trigger);

    public void SetSuperchargedState(bool supercharged)
    {
        m_exhausts.SetSupercharged(supercharged);
        m_antenna.SetSupercharged(supercharged);
        WearHonours();
    }

    // Jets and crown may be new on the vehicle, and on a ghost they are as pale as the rest.
    private void WearHonours()
    {
        new Honours(m_supercharged, Metal) { Growth = Growth }.PutOn(Owner);
        if (IsPlayer) StandOut();
        else GhostLook.Apply(Owner);
    }

    /// <summary>Whatever their colours and those of the land, players find vehicle and mascot at once. Tyres are dark enough to need no line.</summary>
    private void StandOut()
    {
        foreach (var part in Owner.FindAllBelow<ModelView>(withInactive: true)) part.Look = part.Look with { HasOwnLamps = true };
        foreach (var paint in Owner.FindAllBelow<VehiclePaint>(withInactive: true)) Outline(paint.Owner.Require<ModelView>(), k_bodyLine);
        foreach (var mascot in Owner.FindAllBelow<MascotToy>(withInactive: true)) Outline(mascot.Owner.FindBelow<ModelView>(withInactive: true)!, k_mascotLine);

        static void Outline(ModelView view, float line) => view.Look = view.Look with { Outline = line };
    }

    public void LoadWheelEffect() => m_wheelSpray.Load(EnvironmentType, m_nearPhysicsShell!, IsPlayer);

    public void UnloadWheelEffect() => m_wheelSpray.Unload();

    protected override void OnStarted()
    {
        if (Game.GameCamera is not { } camera) return;
        if (IsPlayer) camera.Subject = TransformNear;
        camera.Owner.FindBelow<TouchLook>()?.Register(this);
    }

    /// <summary>It runs after every frame and before the camera looks.</summary>
    protected override void OnAfterFrame()
    {
        var dirt = World.Find<Scenery>()?.Dirt;
        if (EnvironmentType != m_previousEnvironmentType || dirt != m_dirt) EnterEnvironment(dirt);
        m_visible.Follow(Time.Delta);
        if (Time.Scale == 0 || HasFinished) m_slowBeat.End();
        else m_slowBeat.Step();
        if (Camera.Main is { } camera) m_covered?.LookFrom(camera.Owner.Position);
        if (!IsDead) CourseDistance = MathF.Max(CourseDistance, PlayerPosition);
    }

    private void EnterEnvironment(RoadDirt? dirt)
    {
        m_dirt = dirt;
        m_previousEnvironmentType = EnvironmentType;
        LoadWheelEffect();
        m_impacts.Load();
        m_dustTrail.Load(EnvironmentType);
        m_landingDust.Load(EnvironmentType, IsPlayer);
        SetFrictionScale();
    }

    /// <summary>Body, camera and clock answer a landing.</summary>
    private void Feel(Blow blow)
    {
        m_visible.Press(blow.Force);
        if (!IsPlayer || IsDead || HasFinished) return;
        PullCamera(blow.Force);
        if (blow.Force == 1) m_slowBeat.Land();
    }

    private void FeelCrash()
    {
        if (!IsPlayer) return;
        PullCamera(force: 1);
        m_slowBeat.Crash();
    }

    private void PullCamera(float force)
    {
        if (m_touchLook.IsAlive()) m_touchLook.m_breath?.Feel(force);
    }

    /// <summary>A vehicle that falls into a ravine falls out of the picture.</summary>
    private void LoseCamera()
    {
        if (IsPlayer && m_touchLook.IsAlive()) m_touchLook.m_trackTarget = false;
    }

    private void WinCameraBack()
    {
        if (IsPlayer && m_touchLook.IsAlive()) m_touchLook.m_trackTarget = m_touchLook.m_resetSpring = true;
    }
}
