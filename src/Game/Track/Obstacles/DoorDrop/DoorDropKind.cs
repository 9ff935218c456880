using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>A door that rises while a vehicle waits on the plate before it, and breaks if a vehicle drives into it fast enough.</summary>
internal sealed class DoorDropKind() : SectionKind(LevelSection.LevelSectionType.DoorDrop, "Door Drop")
{
    private const float k_length = 18, k_place = 13;
    private const float k_height = 5.8f, k_foot = 0.2f, k_thickness = 0.5f, k_highest = 8.5f, k_give = 0.05f;
    private const float k_mass = 3, k_friction = 0.1f, k_swings = 2, k_calm = 0.7f;

    private const int k_pieces = 8;
    private const float k_pieceMass = 0.05f, k_pieceFriction = 0.3f;
    private static readonly Vector2 s_piece = new(0.25f, 0.6f);

    public override Curve LineOf(LevelSection section) => Level(k_length);

    public override void AddTemplates(TrackTheme theme) => theme.Add(Suffix, section =>
    {
        theme.AddGround(section, from: 0, k_length);
        section.AddFloor(Vector2.Zero, new(k_length, 0));
        WarningSign.AddTo(section, theme, "signbreaks");
        foreach (var lane in Lane.Both) lane.AddTo(section, half => Build(half, lane, theme));
    });

    public override void Tune(Track track, Truck player, Truck? ghost)
    {
        foreach (var door in track.FindAssets<DoorDropSection>())
            if (Lane.TruckOn(door.Owner, player, ghost) is { } truck) door.BreakForceScale = truck.DoorDropBreakForceScale;
    }

    private static void Build(SceneObject half, Lane lane, TrackTheme theme)
    {
        var ground = half.Add<Body>();
        ground.Motion = BodyMotion.Static;
        theme.AddModel(half, "doorframe", Pose.At(k_place, 0));
        var pad = PressPad.AddTo(half, lane, ground, k_place - 0.5f - PressPad.k_length, theme);
        Body[] pieces =
        [
            .. Enumerable.Range(0, k_pieces)
                .Select(i => lane.AddPart(half, "Piece", PlaceOf(i), piece => BuildPiece(piece, i, theme)).Require<Body>()),
        ];
        var door = lane.AddPart(half, "Door", Pose.At(k_place, k_foot), leaf =>
        {
            BuildLeaf(leaf, ground);
            var section = leaf.Add<DoorDropSection>();
            section.m_button = pad;
            section.m_debris = pieces;
            section.m_mesh = theme.AddModel(leaf, "door").Owner;
            section.m_pole = theme.AddModel(leaf, "doorpole").Owner;
            section.m_breakAudio = half.AddNearSound("door-break");
            section.m_breakParticles = half.AddBreak(theme, "doorpiece1", Pose.At(k_place, 1.8f));
        });
        var slider = half.Add<SliderJoint>();
        slider.Connected = door.Require<Body>();
        slider.Angle = 90;
        slider.Limits = (-k_give, k_highest);
        door.Require<DoorDropSection>().m_slider = slider;
    }

    private static void BuildLeaf(SceneObject leaf, Body ground)
    {
        leaf.Add<Body>().Mass = k_mass;
        var board = leaf.Add<BoxCollider>();
        board.Size = new Vector2(k_thickness, k_height);
        board.Offset = new Vector2(0, k_height / 2);
        board.Friction = k_friction;
        var spring = leaf.Add<SpringJoint>();
        spring.Connected = ground;
        spring.Anchor = new Vector2(0, k_height);
        spring.ConnectedAnchor = new Vector2(k_place, k_foot + k_height);
        spring.Distance = 0;
        spring.Frequency = k_swings;
        spring.DampingRatio = k_calm;
    }

    private static void BuildPiece(SceneObject piece, int number, TrackTheme theme)
    {
        var body = piece.Add<Body>();
        body.Mass = k_pieceMass;
        body.IsRubble = true;
        var splinter = piece.Add<BoxCollider>();
        splinter.Size = s_piece;
        splinter.Friction = k_pieceFriction;
        theme.AddModel(piece, $"doorpiece{(number < 4 ? number : 1 + number % 2 * 2)}");       // two halves, and boards
    }

    /// <summary>The pieces lie one above the other, in the shape of the door.</summary>
    private static Pose PlaceOf(int piece) => Pose.At(k_place, k_foot + (piece + 0.5f) * k_height / k_pieces);
}
