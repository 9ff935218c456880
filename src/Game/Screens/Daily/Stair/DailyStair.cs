// The way to the cup: a step for each race of the day with its vehicle on it. That of the next race stands before all others, beside toys that
// cheer. All this is high above the track, and has its own camera and light.
//   StairStep    one step with its vehicle
//   CheeringToys the audience
//   LeapingMascot lets the mascot leap from one roof to the next
using System.Numerics;
using Engine;

namespace BobbleRally;

public sealed class DailyStair : Component
{
    /// <summary>From left to right. The cup stands on one more step.</summary>
    public const int Steps = DailyChallengeManager.k_maxChallengesPerSet;

    private const float k_fieldOfView = 24.6f, k_raysSize = 4, k_cupSize = 1.05f, k_theatre = 1.9f, k_toySize = 2, k_floor = -4.3f;

    private static readonly Vector3 s_place = new(0, 2400, 0), s_eye = new(0.1f, 5.4f, -38), s_target = new(0.1f, 1.95f, 0),
        s_lamp = new(-1, 11.5f, 4), s_burst = new(12.6f, 6.7f, 22), s_theatre = new(0.1f, k_floor, 6);
    private static readonly Color s_day = Color.Rgb(0x3fa9d8), s_supercharged = Color.Rgb(0x7448c8);

    private static readonly Air s_light = new()
    {
        ToSun = new(-0.55f, 1, -0.95f), Sun = Color.Rgb(0xfff0d4), SunPower = 2.1f, Sky = Color.Rgb(0xd0dcff), SkyPower = 0.8f,
        Horizon = Color.Rgb(0xfff2dc), Ground = Color.Rgb(0xa08a80), GroundPower = 0.65f, FogStart = 400, Lamps = 0.8f,
    };

    private readonly List<StairStep> m_steps = [];
    private CheeringToys m_toys = null!;
    private StairStep m_top = null!;

    /// <summary>For the supercharged races, the theatre has one of its own.</summary>
    public static readonly Color Curtain = Color.Rgb(0x3a2590);

    public Camera Camera { get; private set; } = null!;

    public bool IsSupercharged { get; private set; }

    /// <summary>In world space.</summary>
    public Vector3 PlaceOfCup => Owner.Position + StairStep.PlaceOf(Steps) + new Vector3(0, 4.6f, 0);

    public static DailyStair Open(World world, bool isSupercharged) => world.Create("Stair", owner =>
    {
        var stair = owner.Add<DailyStair>();
        owner.LocalPosition = s_place;
        owner.IsKept = true;
        var light = owner.Add<Atmosphere>();
        light.Air = s_light;
        light.Shadows = new ShadowArea { Distance = 46 };
        stair.Furnish(isSupercharged);
        stair.Camera = world.Create("Camera", camera =>
        {
            camera.LocalPose = Pose.Looking(s_eye, s_target);
            var lens = camera.Add<Camera>();
            (lens.Near, lens.HasSmoothEdges) = (5, true);
        }, owner).Require<Camera>();
        stair.Camera.KeepWidth(k_fieldOfView);
    }).Require<DailyStair>();

    public void Close() => Owner.Destroy();

    /// <summary>In world space: where the plate of a race is.</summary>
    public Vector3 PlaceOf(int step) => m_steps[step].PlaceOfPlate;

    /// <summary>The steps rise one after the other, and the vehicles drop onto them.</summary>
    /// <param name="races">All of them in their order. The last one is beside the cup.</param>
    /// <param name="won">How many races the player has won.</param>
    /// <param name="hasJustWon">The player has won the last of these since the previous visit.</param>
    /// <param name="isStuck">The player has no life left for the next race.</param>
    public void Show(IReadOnlyList<DailyChallengeManager.RaceInfo> races, int won, bool hasJustWon, bool isStuck)
    {
        foreach (var step in m_steps) step.Clear();
        int first = Steps - races.Count, next = won < races.Count ? won : -1;
        for (int i = 0; i < races.Count; i++)
        {
            var standing = i == won && isStuck ? StairStep.Standing.OnRoof
                : i == won && hasJustWon ? StairStep.Standing.AwaitingMascot
                : i == (hasJustWon ? won - 1 : won) ? StairStep.Standing.WithMascot
                : StairStep.Standing.Alone;
            m_steps[first + i].Rise(i == next ? null : first + i + (i < next ? 1 : 0), Game.SetLibrary.GetTruck(races[i].m_truckType), standing, waits: next >= 0 && i > next);
        }
        m_top.Rise(Steps, null, StairStep.Standing.Alone);
        m_toys.Cheer(0.3f);
        if (hasJustWon) LeapingMascot.Send(this, m_steps[first + won - 1], won < races.Count ? m_steps[first + won] : m_top);
        else if (won >= races.Count && races.Count > 0) LeapingMascot.StandBesideCup(m_top);
    }

    /// <summary>Makes the vehicle of the next race hop.</summary>
    public void Greet() => m_steps.Find(static step => step.IsNext)?.Vehicle?.Kick(3);

    internal void Cheer() => m_toys.Cheer(1);

    protected override void OnFrame() => Camera.KeepWidth(k_fieldOfView);

    private void Furnish(bool isSupercharged)
    {
        IsSupercharged = isSupercharged;
        World.Create("Burst", _ => { }, Owner, Pose.At(s_burst) with { Scale = new Vector3(k_raysSize) }).Add<Burst>().Paint(isSupercharged ? s_supercharged : s_day);
        Theatre.Furnish(Owner, s_theatre, k_theatre, isSupercharged ? Curtain : null);
        for (int i = 0; i < Steps; i++) m_steps.Add(StairStep.AddTo(Owner, i, isSupercharged));
        m_top = StairStep.AddTo(Owner, Steps, isSupercharged);
        var cup = VehicleModel.AddPart(m_top.Owner, "Cup", PrizeCup.ModelOf(isSupercharged), Vector3.Zero, k_cupSize);
        PrizeCup.Polish(cup);
        m_top.Hold(cup);
        m_toys = CheeringToys.AddTo(Owner, k_toySize, (2, new(-1.7f, k_floor, -6.6f)), (3, new(0.6f, k_floor, -6.6f)), (4, new(2.9f, k_floor, -6.6f)));
        if (World.Quality > 0)
        {
            var beam = World.Create("Spotlight", _ => { }, Owner, Pose.At(s_lamp)).Add<LightBeam>();
            (beam.Goal, beam.Width, beam.Color) = (Owner.Position + StairStep.s_hero, new Vector2(0.8f, 9), Color.Rgb(0xfff3c4, 0.5f));
        }
        PrizeStage.AddGlow(Owner, s_burst with { Z = 14 }, 15);
    }
}
