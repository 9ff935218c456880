using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>A lift that drops the vehicle into a pit, and a ladle at the bottom that lifts it again and pours it out on the far side.</summary>
internal sealed class SeeSawSmashKind() : SectionKind(LevelSection.LevelSectionType.SeeSawSmash, "See Saw Smash")
{
    /// <summary>How far the ladle turns, in degrees: from the ground until it has poured out the vehicle.</summary>
    public const float k_turn = 62;

    private const float k_length = 80, k_depth = 25, k_exit = -11.6f;
    private const float k_deckDepth = 24.45f, k_deckMass = 4;

    // The place of the ladle's hinge. The figures below are measured from there, with the ladle on the ground.
    private const float k_hinge = 71, k_hingeHeight = -6.5f;
    private const float k_plateHeight = 0.42f, k_thickness = 0.4f;
    private const float k_mass = 8, k_centre = -0.3f, k_inertia = 8000, k_slowness = 1.1f;        // together with the counterweight

    // Hardly any friction, so that vehicles can't climb from the plate up into the ladle: they would stand up on their rear and never press the plate.
    private const float k_smooth = 0.1f;

    // Brushes slow vehicles down before and on the plate, so that every vehicle stands on it when it rises.
    private const float k_brushes = 42.9f, k_brushesLength = 13.1f, k_calm = 4.5f;

    private static readonly Vector2 s_lip = new(-24, Foot), s_rear = new(-23, Foot + k_thickness), s_bend = new(-15, Foot + k_thickness), s_tail = new(8, 7);

    private static readonly (string, Color)[] s_wood = [("yellow", Color.Rgb(0x7d5a44)), ("purple", Color.Rgb(0x94705a)), ("gold", Color.Rgb(0x8a6a50))];

    private static readonly LiftShaft s_shaft = new(k_deckDepth, k_deckMass, "deeplifttower", "deepliftwall");

    private static float Foot => -k_depth - k_hingeHeight + k_plateHeight - k_thickness;

    public override bool HasPit => true;

    public override bool IsWall => true;

    public override bool HasShowBehind => true;

    public override Curve LineOf(LevelSection section) =>
        new(new CurveKey(0, 0), new CurveKey(k_fall, -k_depth), new CurveKey(k_length - k_fall, -k_depth), new CurveKey(k_length, k_exit));

    public override IEnumerable<string> MistakesIn(LevelSection section, Track track) => LiftShaft.MistakesBefore(section, track);

    public override void Tune(Track track, Truck player, Truck? ghost)
    {
        foreach (var smash in track.FindAssets<SeeSawSmashSection>())
            if (Lane.TruckOn(smash.Owner, player, ghost) is { } truck) smash.RotateForceScale = truck.SeeSawSmashRotateForceScale;
    }

    public override Course.Spectacle? SpectacleAt(Vector2 place) => s_shaft.SpectacleAt(place);

    public override void AddTemplates(TrackTheme theme) => theme.Add(Suffix, smash =>
    {
        theme.AddGround(smash, from: 0, k_length, -k_depth);
        s_shaft.AddWalls(smash, theme);
        WarningSign.AddTo(smash, theme, "signwaits");
        theme.World.Create("Road", road => road.AddFloor(new(LiftShaft.k_road, -k_depth), new(k_length, -k_depth)), smash);
        theme.World.Create("Far edge", edge => Cliff.AddTo(edge, theme), smash, Pose.At(k_length, k_exit) with { Scale = new Vector3(-1, 1, 1) });
        foreach (var lane in Lane.Both) lane.AddTo(smash, half => Build(half, lane, theme));
    });

    private static void Build(SceneObject half, Lane lane, TrackTheme theme)
    {
        var ground = half.Add<Body>();
        ground.Motion = BodyMotion.Static;
        s_shaft.AddDeck(half, lane, theme);
        theme.AddModel(half, "ladletower", Pose.At(k_hinge, k_hingeHeight));
        var tower = theme.World.Create("Tower", part => part.Layer = half.Layer, half, Pose.At(k_hinge, k_hingeHeight));
        var arm = lane.AddPart(half, "Ladle", Pose.At(k_hinge, k_hingeHeight), part => BuildArm(part, ground, lane, theme));
        var plate = lane.AddPart(half, "Plate", Pose.At(k_hinge, k_hingeHeight + s_bend.Y), _ => { });
        lane.AddPart(half, "Brushes", Pose.At(k_brushes, -k_depth), part => SoftStop.AddTo(part, k_brushesLength, k_calm));
        var section = arm.Require<SeeSawSmashSection>();
        Sleeper.AddTo(tower, arm, theme);
        section.m_button = PressPad.AddPlate(plate, lane, arm.Require<Body>(), s_bend.X - PressPad.k_length, theme);
    }

    private static void BuildArm(SceneObject arm, Body ground, Lane lane, TrackTheme theme)
    {
        var body = arm.Add<Body>();
        body.Mass = k_mass;
        body.CentreOfMass = new Vector2(k_centre, 0);
        body.Inertia = k_inertia;
        body.AngularDamping = k_slowness;
        AddBoard(arm, TrackFloor.k_friction, s_lip, s_bend with { Y = s_lip.Y }, s_bend, s_rear);
        AddBoard(arm, k_smooth, s_bend - Thickness(s_bend), -Thickness(s_bend), Vector2.Zero, s_bend);
        AddBoard(arm, TrackFloor.k_friction, -Thickness(s_tail), s_tail - Thickness(s_tail), s_tail, Vector2.Zero);
        var hinge = arm.Add<HingeJoint>();
        hinge.Connected = ground;
        hinge.Limits = (0, k_turn);
        lane.TakePaint(theme.AddModel(arm, "ladle"), s_wood);        // the two rarely stand alike, so they cross in the picture
        arm.Add<SeeSawSmashSection>();
        arm.AddNearSound("smash-arm");
        arm.Add<SeeSawSmashAudio>();
    }

    private static void AddBoard(SceneObject arm, float friction, params Vector2[] outline)
    {
        var board = arm.Add<PolygonCollider>();
        board.SetOutline(outline);
        board.Friction = friction;
    }

    /// <summary>The offset from the upper to the lower side of a board that leads from the hinge to this point.</summary>
    private static Vector2 Thickness(Vector2 end) => Vector2.Normalize(new Vector2(-end.Y, end.X) * MathF.Sign(end.X)) * k_thickness;
}
