/*
 * Registers the templates for one plank of a rope bridge and for a booster. Each build method adds
 * a section component to the object it is given, then fills its fields with the models and parts
 * it creates. The plank brings its own body and hinge, while the booster is level ground with a
 * trigger area that pushes.
 */
using System.Numerics;
using Engine;

namespace BobbleRally;

internal sealed partial class TrackTemplates
{
    // A light bridge would hang in a corner under a vehicle. The longest, 40 units of it, pulls with 840 while somebody drives over.
    private const float k_plankMass = 1.2f, k_plankBreakForce = 1200;

    private void AddRides()
    {
        Add("BridgeSection", BuildPlank);
        Add("Booster", BuildBooster);
    }

    private void BuildPlank(SceneObject plank)
    {
        var section = plank.Add<RopeBridgeSection>();
        section.m_breakForce = k_plankBreakForce;
        (section.m_plank, section.m_post) = (AddModel(plank, $"plank_{m_theme}").Owner, AddModel(plank, $"post_{m_theme}").Owner);
        section.m_rope = AddModel(plank, $"rope_{m_theme}").Owner;
        var body = plank.Add<Body>();
        (body.Mass, body.Damping, body.AngularDamping) = (k_plankMass, 0.6f, 1);
        // The board is 0.14 thick and its middle lies 0.07 low, so its top is at height 0, level
        // with the hinge.
        var board = plank.Add<BoxCollider>();
        (board.Size, board.Offset, board.Friction) = (new Vector2(1, 0.14f), new Vector2(0, -0.07f), TrackFloor.k_friction);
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
            // Centred on (5, 1.5), the area spans x from 4.5 to 5.5 and heights from 0 to 3.
            var area = push.Add<BoxCollider>();
            (area.Size, area.IsTrigger) = (new Vector2(1, 3), true);
            section.m_areaEffector = push.Add<DirectionalForce>();
            var layers = m_world.Physics.Layers;
            section.m_areaEffector.Layers = layers[CollisionLayers.Near(CollisionLayers.k_player)] | layers[CollisionLayers.Near(CollisionLayers.k_opponent)];
        }, booster, Pose.At(5, 1.5f));
        // Two wheels for each lane, 2 to either side of its middle.
        section.m_wheels = [.. new[] { -Course.k_lane - 2, -Course.k_lane + 2, Course.k_lane - 2, Course.k_lane + 2 }.Select(
            depth => AddModel(booster, $"boosterwheel_{m_theme}", Pose.At(5, 0.5f, depth)).Owner)];
    }
}
