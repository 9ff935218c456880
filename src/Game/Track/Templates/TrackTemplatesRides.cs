/*
 * Registers the templates for a bridge plank, a booster and a single loop. Each build method adds
 * a section component and fills its fields with the objects it creates. The loop has two
 * overlapping arcs for each side, kept as states A and B, and a trigger line near the top, where
 * both arcs are present. Arcs and trigger are computed from the same radius and middle, so these
 * have to change together, and with the model.
 */
using System.Numerics;
using Engine;

namespace BobbleRally;

internal sealed partial class TrackTemplates
{
    // A light bridge would hang in a corner under a vehicle. The longest, 40 units of it, pulls with 840 while somebody drives over.
    private const float k_plankMass = 1.2f, k_plankBreakForce = 1200;

    // As studio/models/track.py builds it. Angles are in degrees.
    private const float k_loopRadius = 5, k_loopMiddle = 20, k_loopShift = 1.15f, k_loopRise = 6.9f;
    private const float k_loopOverlap = 45, k_loopSwitch = 20, k_loopStep = 2.5f;

    private void AddRides()
    {
        Add("BridgeSection", BuildPlank);
        Add("Booster", BuildBooster);
        Add("Loop", BuildLoop);
    }

    private void BuildPlank(SceneObject plank)
    {
        var section = plank.Add<RopeBridgeSection>();
        section.m_breakForce = k_plankBreakForce;
        (section.m_plank, section.m_post) = (AddModel(plank, $"plank_{m_theme}").Owner, AddModel(plank, $"post_{m_theme}").Owner);
        section.m_rope = AddModel(plank, $"rope_{m_theme}").Owner;
        var body = plank.Add<Body>();
        (body.Mass, body.Damping, body.AngularDamping) = (k_plankMass, 0.6f, 1);
        // Half the thickness is taken off the height, so vehicles roll on the plank's origin line
        // at height 0.
        var board = plank.Add<BoxCollider>();
        (board.Size, board.Offset, board.Friction) = (new Vector2(1, 0.14f), new Vector2(0, -0.07f), TrackFloor.k_friction);
        // Joins the right end of this plank, at 0.5, to the left end of the connected body, at
        // -0.5. Both anchors assume planks one unit long, like the board.
        var hinge = plank.Add<HingeJoint>();
        (hinge.Anchor, hinge.ConnectedAnchor) = (new Vector2(0.5f, 0), new Vector2(-0.5f, 0));
        plank.AddSound("debris-2");
    }

    private void BuildBooster(SceneObject booster)
    {
        AddGround(booster, from: 0, length: 10);
        booster.AddFloor(Vector2.Zero, new(10, 0));
        AddModel(booster, $"booster_{m_theme}");
        var section = booster.Add<BoosterSection>();
        m_world.Create("Push", push =>
        {
            var area = push.Add<BoxCollider>();
            (area.Size, area.IsTrigger) = (new Vector2(1, 3), true);
            section.m_areaEffector = push.Add<DirectionalForce>();
            var layers = m_world.Physics.Layers;
            // One area serves both sides, so the layers for player and opponent are combined.
            section.m_areaEffector.Layers = layers[CollisionLayers.Near(CollisionLayers.k_player)] | layers[CollisionLayers.Near(CollisionLayers.k_opponent)];
        }, booster, Pose.At(5, 1.5f));
        section.m_wheels = [.. new[] { -k_lane - 2, -k_lane + 2, k_lane - 2, k_lane + 2 }.Select(
            depth => AddModel(booster, $"boosterwheel_{m_theme}", Pose.At(5, 0.5f, depth)).Owner)];
    }

    private void BuildLoop(SceneObject loop)
    {
        AddGround(loop, from: 0, length: 40);
        loop.AddFloor(Vector2.Zero, new(40, 0));
        AddModel(loop, $"loop_{m_theme}", Pose.At(k_loopMiddle, 0, -k_lane));
        // The opponent's ring is the same model mirrored in z, so it leads sideways in the
        // opposite direction.
        AddModel(loop, $"loop_{m_theme}", Pose.At(k_loopMiddle, 0, k_lane) with { Scale = new Vector3(1, 1, -1) });
        var section = loop.Add<LoopSection>();
        (section.m_offsetStateA, section.m_offsetStateB, section.m_blendTop) = (k_loopShift, -k_loopShift, k_loopRise);
        (section.m_playerStateA, section.m_playerStateB) = AddArcs(loop, CollisionLayers.k_player);
        (section.m_opponentStateA, section.m_opponentStateB) = AddArcs(loop, CollisionLayers.k_opponent);

        // Just behind the top: the whole vehicle is where both arcs are.
        var (y, x) = MathF.SinCos(float.DegreesToRadians(90 + k_loopSwitch));
        // Despite its name, this is the centre of the ring, one radius above the ground.
        var top = new Vector2(k_loopMiddle, k_loopRadius);
        var change = loop.Add<EdgeCollider>();
        change.IsTrigger = true;
        // The line points at 110 degrees from the x axis, which is 200 from the foot. It runs from
        // about (19.5, 6.4) to (18.3, 9.7), inside the stretch from 135 to 225 that both arcs
        // cover.
        change.SetPoints(top + new Vector2(x, y) * k_loopRadius * 0.3f, top + new Vector2(x, y) * k_loopRadius);
    }

    /// <summary>
    /// The first arc covers 0 to 225 degrees and the second 135 to 360. Without the overlap, a
    /// vehicle would have floor under only some of its wheels at the change.
    /// </summary>
    private (SceneObject A, SceneObject B) AddArcs(SceneObject loop, string side) =>
        (AddArc(loop, side, 0, 180 + k_loopOverlap), AddArc(loop, side, 180 - k_loopOverlap, 360));

    /// <summary>A piece of the circle, counter-clockwise from its foot.</summary>
    private SceneObject AddArc(SceneObject loop, string side, float from, float to) => m_world.Create("Arc", arc =>
    {
        arc.Layer = CollisionLayers.Only(side);
        // The extra point closes the last step: 225 degrees in steps of 2.5 make 90 pieces and 91
        // points.
        var points = new Vector2[(int)((to - from) / k_loopStep) + 1];
        for (int i = 0; i < points.Length; i++)
        {
            // Taking off 90 degrees puts angle 0 at the foot, (20, 0). At 90 the point is (25, 5),
            // so the first arc climbs on the right.
            var (y, x) = MathF.SinCos(float.DegreesToRadians(from + i * k_loopStep - 90));
            points[i] = new Vector2(k_loopMiddle + x * k_loopRadius, k_loopRadius + y * k_loopRadius);
        }
        arc.AddFloor(points);
    }, loop);
}
