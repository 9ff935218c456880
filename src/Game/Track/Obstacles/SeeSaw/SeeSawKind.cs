using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>A plank that tips once the vehicle is past its middle. Who is fast enough leaps off it before.</summary>
internal sealed class SeeSawKind() : SectionKind(LevelSection.LevelSectionType.SeeSaw, "see saw")
{
    private const float k_length = 25, k_height = 2.4f;
    private const float k_plank = 24.4f, k_thickness = 0.4f, k_slope = 11.3f;

    // A little heavier at its near end, so it waits for the next vehicle there.
    private const float k_mass = 4, k_centre = -0.8f, k_slowness = 0.6f;

    public override bool HasPit => true;

    public override bool IsOpen => true;

    public override Curve LineOf(LevelSection section) => Level(k_length);

    public override IEnumerable<string> MistakesIn(LevelSection section, Track track) => Pit.MistakesBeside(section, track);

    public override void AddTemplates(TrackTheme theme) => theme.Add(Suffix, seesaw =>
    {
        Pit.AddTo(seesaw, theme, k_length);
        WarningSign.AddTo(seesaw, theme, "signwaits");
        foreach (var lane in Lane.Both) lane.AddTo(seesaw, half => Build(half, lane, theme));
    });

    private static void Build(SceneObject half, Lane lane, TrackTheme theme)
    {
        var ground = half.Add<Body>();
        ground.Motion = BodyMotion.Static;
        theme.AddModel(half, "seesawfoot", Pose.At(k_length / 2, k_height));
        lane.AddPart(half, "Plank", Pose.At(k_length / 2, k_height, 0, k_slope), plank =>
        {
            var body = plank.Add<Body>();
            (body.Mass, body.CentreOfMass, body.AngularDamping) = (k_mass, new Vector2(k_centre, -k_thickness / 2), k_slowness);
            var floor = plank.Add<BoxCollider>();
            (floor.Size, floor.Offset, floor.Friction) = (new Vector2(k_plank, k_thickness), new Vector2(0, -k_thickness / 2), TrackFloor.k_friction);
            var hinge = plank.Add<HingeJoint>();
            (hinge.Connected, hinge.Limits) = (ground, (0, 2 * k_slope));
            theme.AddModel(plank, "seesaw");
            plank.AddNearSound("seesaw-knock");
            plank.Add<SeeSawAudio>();
        });
    }
}
