using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>Boards in a row that dip under the vehicle, and clap shut behind it.</summary>
internal sealed class FlipFlapsKind() : SectionKind(LevelSection.LevelSectionType.FlipFlaps, "flip flaps")
{
    private const float k_length = 34;
    private const int k_flaps = 4;
    private const float k_board = 8.2f, k_thickness = 0.3f, k_gap = (k_length - k_flaps * k_board) / (k_flaps + 1);

    // From its near end to its hinge, and how far that end dips.
    private const float k_hinge = 5.08f, k_dip = 16;

    // A little heavier at its far end, so it comes back by itself.
    private const float k_mass = 2.5f, k_centre = 0.8f, k_slowness = 0.5f;

    public override bool HasPit => true;

    public override bool IsOpen => true;

    public override Curve LineOf(LevelSection section) => Level(k_length);

    public override IEnumerable<string> MistakesIn(LevelSection section, Track track) => Pit.MistakesBeside(section, track);

    public override void AddTemplates(TrackTheme theme) => theme.Add(Suffix, flaps =>
    {
        Pit.AddTo(flaps, theme, k_length);
        WarningSign.AddTo(flaps, theme, "signwaits");
        foreach (var lane in Lane.Both) lane.AddTo(flaps, half => Build(half, lane, theme));
    });

    private static void Build(SceneObject half, Lane lane, TrackTheme theme)
    {
        var ground = half.Add<Body>();
        ground.Motion = BodyMotion.Static;
        for (int i = 0; i < k_flaps; i++)
        {
            var place = Pose.At(k_gap + i * (k_board + k_gap) + k_hinge, 0);
            theme.AddModel(half, "flappost", place);
            lane.AddPart(half, "Flap", place, flap => BuildFlap(flap, ground, theme));
        }
        half.Add<FlipFlapSection>();
    }

    private static void BuildFlap(SceneObject flap, Body ground, TrackTheme theme)
    {
        var body = flap.Add<Body>();
        (body.Mass, body.CentreOfMass, body.AngularDamping) = (k_mass, new Vector2(k_centre, -k_thickness / 2), k_slowness);
        var floor = flap.Add<BoxCollider>();
        (floor.Size, floor.Offset, floor.Friction) = (new Vector2(k_board, k_thickness), new Vector2(k_board / 2 - k_hinge, -k_thickness / 2), TrackFloor.k_friction);
        var hinge = flap.Add<HingeJoint>();
        (hinge.Connected, hinge.Limits) = (ground, (-k_dip, 0));
        theme.AddModel(flap, "flap");
        flap.AddNearSound("flap");
    }
}
