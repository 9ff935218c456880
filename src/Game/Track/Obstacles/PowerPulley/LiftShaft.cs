using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>
/// A deck on ropes that sinks under the weight of the vehicle, with walls that keep the vehicle on it. At the bottom, a
/// gate falls open and becomes the ramp out.
/// </summary>
/// <param name="mass">The mass of the deck. A lighter deck falls faster.</param>
/// <param name="tower">The model of the tower from which the deck hangs.</param>
/// <param name="wall">The model of the wall above the way out.</param>
internal sealed class LiftShaft(float depth, float mass, string tower, string wall)
{
    /// <summary>The x at which the lower road begins.</summary>
    public const float k_road = 13.75f;

    private const float k_before = 8, k_arrived = 3;     // how a vehicle is seen: from before the deck until it has nearly come down
    private const float k_cutBack = 0.4f, k_below = 1;
    private const float k_start = 0.5f, k_deck = 12.6f, k_thickness = 0.5f, k_calm = 4.5f;
    private const float k_slippery = 0.5f;      // friction of the deck; with more, a vehicle that keeps accelerating would rear up at the gate
    private const float k_gateMass = 0.6f, k_damping = 0.15f, k_gravity = 9.81f;
    private const float k_gateHeight = 3, k_gateThickness = 0.25f, k_smooth = 0.1f;

    // The empty deck comes back up, as the counterweight is a little heavier.
    private const float k_riseSpeed = 2, k_more = 4;

    // The wall above the way out keeps a vehicle that accelerates on the deck until it has arrived.
    private const float k_wall = 14.03f, k_wallTop = 7, k_wayOut = 7;

    /// <summary>Mistakes in the track before the lift.</summary>
    public static IEnumerable<string> MistakesBefore(LevelSection section, Track track)
    {
        const float Calm = 60;
        if (track.m_levelSections.Exists(booster => booster.m_type == LevelSection.LevelSectionType.Booster
            && booster.m_endPos.X <= section.m_startPos.X && booster.m_endPos.X > section.m_startPos.X - Calm))
            yield return $"a booster less than {Calm} before it throws vehicles against the lift's wall.";
    }

    /// <summary>As in <see cref="SectionKind.SpectacleAt"/>. The camera sinks with the vehicle, instead of stepping back as from one that flies.</summary>
    public Course.Spectacle? SpectacleAt(Vector2 place) =>
        place.X < -k_before || place.X > k_wall || place.Y < k_arrived - depth ? null : new(place, Left: 0.4f, Above: 2, Distance: 13) { IsPuzzle = true };

    /// <summary>Adds what both lanes share.</summary>
    public void AddWalls(SceneObject section, TrackTheme theme)
    {
        Cliff.AddLook(section, theme);
        float foot = -depth - k_below;
        AddSmooth(section, Vector2.Zero, new(-k_cutBack, -0.15f), new(-k_cutBack, foot), new(k_road, foot), new(k_road, -depth));
        AddSmooth(section, new(k_wall, k_wallTop), new(k_wall, k_wayOut - depth));
    }

    /// <param name="half">The lane's half of the obstacle, with a fixed body to which the deck can be tied.</param>
    public void AddDeck(SceneObject half, Lane lane, TrackTheme theme)
    {
        theme.AddModel(half, tower, Pose.At(k_start, 0));
        theme.AddModel(half, wall, Pose.At(k_wall, 0));
        var gate = lane.AddPart(half, "Gate", Pose.At(k_start + k_deck, 0), part => BuildGate(part, theme)).Require<Body>();
        var deck = lane.AddPart(half, "Deck", Pose.At(k_start, 0), part => BuildDeck(part, gate, theme)).Require<Body>();
        var slider = half.Add<SliderJoint>();
        slider.Connected = deck;
        slider.Angle = 90;
        slider.Limits = (-depth, 0);
        slider.Motor = new Motor(k_riseSpeed, (mass + k_gateMass) * k_gravity + k_more);
        var section = half.Add<PowerPulleySection>();
        section.m_depth = depth;
        section.m_deck = deck.Owner;
        section.m_gate = deck.Owner.Require<HingeJoint>();
        section.m_rope = theme.AddModel(half, "liftrope").Owner;
        section.m_weightRope = theme.AddModel(half, "liftrope").Owner;
        section.m_weight = theme.AddModel(half, "liftweight").Owner;
    }

    private static void AddSmooth(SceneObject section, params Vector2[] points) => section.World.Create("Wall", wall =>
    {
        var line = wall.Add<EdgeCollider>();
        line.SetPoints(points);
        line.Friction = 0;
    }, section);

    private static void BuildGate(SceneObject gate, TrackTheme theme)
    {
        gate.Add<Body>().Mass = k_gateMass;
        var board = gate.Add<BoxCollider>();
        board.Size = new Vector2(k_gateThickness, k_gateHeight);
        board.Offset = new Vector2(k_gateThickness, k_gateHeight) / 2;
        board.Friction = k_smooth;
        theme.AddModel(gate, "liftgate");
    }

    private void BuildDeck(SceneObject deck, Body gate, TrackTheme theme)
    {
        var body = deck.Add<Body>();
        body.Mass = mass;
        body.Damping = k_damping;
        var floor = deck.Add<BoxCollider>();
        floor.Size = new Vector2(k_deck, k_thickness);
        floor.Offset = new Vector2(k_deck, -k_thickness) / 2;
        floor.Friction = k_slippery;
        SoftStop.AddTo(deck, k_deck, k_calm);
        var hinge = deck.Add<HingeJoint>();
        hinge.Anchor = new Vector2(k_deck, 0);
        hinge.Connected = gate;
        theme.AddModel(deck, "lift");
        var audio = deck.Add<PowerPulleyAudio>();
        audio.m_running = deck.AddNearSound("lift-run");
        audio.m_impactAudio = deck.AddNearSound("lift-stop");
    }
}
