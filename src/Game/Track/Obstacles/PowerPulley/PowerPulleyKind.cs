using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>A lift that sinks under the weight of the vehicle. Down below, its gate falls open and is the ramp out.</summary>
internal sealed class PowerPulleyKind() : SectionKind(LevelSection.LevelSectionType.PowerPulley, "Power Pulley")
{
    public const float k_depth = 20;

    private const float k_length = 25, k_cutBack = 0.4f, k_shaftDepth = 21;
    private const float k_start = 0.5f, k_deck = 12.6f, k_thickness = 0.5f;
    private const float k_mass = 8, k_gateMass = 0.6f, k_damping = 0.15f, k_gravity = 9.81f;
    private const float k_gateHeight = 3, k_gateThickness = 0.25f, k_smooth = 0.1f;

    // The counterweight is a little heavier than the empty deck.
    private const float k_riseSpeed = 2, k_pull = (k_mass + k_gateMass) * k_gravity + 4;

    // Over the way out: who keeps the gas pressed stays on the deck until it has arrived.
    private const float k_wall = 14.03f, k_wallTop = 7, k_wallFoot = 7 - k_depth, k_road = 13.75f;

    public override bool IsWall => true;

    public override Curve LineOf(LevelSection section) => Drop(k_depth, k_length);

    public override IEnumerable<string> MistakesIn(LevelSection section, Track track)
    {
        const float Calm = 60;
        if (track.m_levelSections.Exists(booster => booster.m_type == LevelSection.LevelSectionType.Booster
            && booster.m_endPos.X <= section.m_startPos.X && booster.m_endPos.X > section.m_startPos.X - Calm))
            yield return $"a booster less than {Calm} before it throws vehicles against the lift's wall.";
    }

    public override void AddTemplates(TrackTheme theme) => theme.Add(Suffix, lift =>
    {
        theme.AddGround(lift, from: 0, k_length, -k_depth);
        theme.AddModel(lift, "cliff").Look = Look.Terrain;
        theme.AddModel(lift, "brink").Look = Look.Terrain;
        WarningSign.AddTo(lift, theme, "signwaits");
        AddSmooth(lift, Vector2.Zero, new(-k_cutBack, -0.15f), new(-k_cutBack, -k_shaftDepth), new(k_road, -k_shaftDepth), new(k_road, -k_depth));
        AddSmooth(lift, new(k_wall, k_wallTop), new(k_wall, k_wallFoot));
        theme.World.Create("Road", road => road.AddFloor(new(k_road, -k_depth), new(k_length, -k_depth)), lift);
        foreach (var lane in Lane.Both) lane.AddTo(lift, half => Build(half, lane, theme));
    });

    private static void AddSmooth(SceneObject lift, params Vector2[] points) => lift.World.Create("Wall", wall =>
    {
        var line = wall.Add<EdgeCollider>();
        line.SetPoints(points);
        line.Friction = 0;
    }, lift);

    private static void Build(SceneObject half, Lane lane, TrackTheme theme)
    {
        half.Add<Body>().Motion = BodyMotion.Static;
        theme.AddModel(half, "lifttower", Pose.At(k_start, 0));
        theme.AddModel(half, "liftwall", Pose.At(k_wall, 0));
        var gate = lane.AddPart(half, "Gate", Pose.At(k_start + k_deck, 0), part => BuildGate(part, theme)).Require<Body>();
        var deck = lane.AddPart(half, "Deck", Pose.At(k_start, 0), part => BuildDeck(part, gate, theme)).Require<Body>();
        var slider = half.Add<SliderJoint>();
        (slider.Connected, slider.Angle, slider.Limits) = (deck, 90, (-k_depth, 0));
        slider.Motor = new Motor(k_riseSpeed, k_pull);
        var section = half.Add<PowerPulleySection>();
        (section.m_deck, section.m_gate) = (deck.Owner, deck.Owner.Require<HingeJoint>());
        section.m_rope = theme.AddModel(half, "liftrope").Owner;
        section.m_weightRope = theme.AddModel(half, "liftrope").Owner;
        section.m_weight = theme.AddModel(half, "liftweight").Owner;
    }

    private static void BuildGate(SceneObject gate, TrackTheme theme)
    {
        gate.Add<Body>().Mass = k_gateMass;
        var board = gate.Add<BoxCollider>();
        (board.Size, board.Offset, board.Friction) = (new Vector2(k_gateThickness, k_gateHeight), new Vector2(k_gateThickness, k_gateHeight) / 2, k_smooth);
        theme.AddModel(gate, "liftgate");
    }

    private static void BuildDeck(SceneObject deck, Body gate, TrackTheme theme)
    {
        var body = deck.Add<Body>();
        (body.Mass, body.Damping) = (k_mass, k_damping);
        var floor = deck.Add<BoxCollider>();
        (floor.Size, floor.Offset, floor.Friction) = (new Vector2(k_deck, k_thickness), new Vector2(k_deck, -k_thickness) / 2, TrackFloor.k_friction);
        var hinge = deck.Add<HingeJoint>();
        (hinge.Anchor, hinge.Connected) = (new Vector2(k_deck, 0), gate);
        theme.AddModel(deck, "lift");
        var audio = deck.Add<PowerPulleyAudio>();
        (audio.m_running, audio.m_impactAudio) = (deck.AddSound("lift-run"), deck.AddSound("lift-stop"));
    }
}
