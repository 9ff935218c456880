/*
 * Builds one ball for each lane and passes the trigger distance on to it. AddTemplates registers a
 * builder that lays the ground and calls Build for both halves; each half gets a static body, a
 * WreckingBallSection and a ball that hinges on that body. Read and MistakesIn take the distance
 * from the data and check it. SetUp then hands it to the balls of an instance, and
 * WreckingBallSection decides when to let go.
 */
using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>
/// A ball on a rope, held up until a vehicle comes. It swings ahead of a vehicle that keeps its speed, and hits a slow one on its way back.
/// </summary>
internal sealed class WreckingBallKind() : SectionKind(LevelSection.LevelSectionType.WreckingBall, "Wrecking Ball")
{
    private const float k_length = 20;
    private const float k_earliest = -60, k_latest = 0;

    // Taken from studio/models/wrecker.py. The ball is held up on the side from which vehicles come.
    private const float k_height = 9.9f, k_rope = 8, k_radius = 1.3f, k_held = -85;
    private const float k_mass = 1.5f, k_friction = 0.3f, k_slowness = 0.12f;

    public override Curve LineOf(LevelSection section) => Level(k_length);

    public override void Read(SectionData data, LevelSection section) => section.m_wreckingBallTriggerDistance = data.Trigger;

    public override IEnumerable<string> MistakesIn(LevelSection section, Track track)
    {
        // Both ends are allowed. The hinge is at x 10, so the reach that TriggerDistance computes
        // stays between 10 and 70, and its trigger box keeps a positive width.
        if (section.m_wreckingBallTriggerDistance is < k_earliest or > k_latest)
            yield return $"a wrecking ball's \"trigger\" is {k_earliest} to {k_latest} from its start.";
    }

    public override void AddTemplates(TrackTheme theme) => theme.Add(Suffix, section =>
    {
        theme.AddGround(section, from: 0, k_length);
        section.AddFloor(Vector2.Zero, new(k_length, 0));
        theme.AddModel(section, "gallows", Pose.At(k_length / 2, 0));
        WarningSign.AddTo(section, theme, "signhurts");
        foreach (var lane in Lane.Both) lane.AddTo(section, half => Build(half, lane, theme));
    });

    protected override void SetUp(SceneObject instance, LevelSection section)
    {
        // The setter reads the position of the hinge, so Build must have assigned m_wreckingBall
        // before. Inactive objects are searched too, or a ball in one would get no distance.
        foreach (var ball in instance.FindAllBelow<WreckingBallSection>(withInactive: true)) ball.TriggerDistance = section.m_wreckingBallTriggerDistance;
    }

    private static void Build(SceneObject half, Lane lane, TrackTheme theme)
    {
        var ground = half.Add<Body>();
        ground.Motion = BodyMotion.Static;
        var section = half.Add<WreckingBallSection>();
        section.m_wreckingBall = lane.AddPart(half, "Ball", Pose.At(k_length / 2, k_height, 0, k_held), ball => BuildBall(ball, ground, theme)).Require<Body>();
        var whole = section.m_wreckingBall.Owner;
        section.m_faces = new(
            theme.AddModel(whole, "wreckerasleep").Owner,
            theme.AddModel(whole, "wreckerawake").Owner,
            theme.AddModel(whole, "wreckerdizzy").Owner);
    }

    private static void BuildBall(SceneObject ball, Body ground, TrackTheme theme)
    {
        var body = ball.Add<Body>();
        // Kinematic, so that gravity can't swing the ball before WreckingBallSection makes it
        // dynamic.
        body.Motion = BodyMotion.Kinematic;
        body.Mass = k_mass;
        body.AngularDamping = k_slowness;
        var iron = ball.Add<CircleCollider>();
        iron.Radius = k_radius;
        // The origin of the object is the hinge. When the ball hangs straight down, its lowest
        // point is 9.9 - 8 - 1.3 = 0.6 above the road.
        iron.Offset = new Vector2(0, -k_rope);
        iron.Friction = k_friction;
        ball.Add<HingeJoint>().Connected = ground;
        theme.AddModel(ball, "wrecker");
        var audio = ball.Add<WreckingballAudio>();
        audio.m_swing = ball.AddNearSound("ball-swing");
        audio.m_truckImpactAudio = ball.AddNearSound("ball-smash");
    }
}
