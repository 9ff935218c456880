/*
 * Builds a road that ends at a pit, and over the pit one arm for each lane, hinged at the far
 * side. AddPit makes the shared ground; Build adds a lane's frame, dial, plates and arm, and
 * BuildArm gives the arm its physics. A spring holds the arm level until CatapultSection, which is
 * wired up here, moves the spring's fixed end to throw.
 */
using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>An arm over a pit that throws vehicles. It throws furthest if the vehicle has waited on the plate before it.</summary>
internal sealed class CatapultKind() : PitKind(LevelSection.LevelSectionType.Catapult, "Catapult", k_length, "signstand")
{
    private const float k_length = 25, k_road = 7.5f, k_pad = 2.1f;
    /// <summary>
    /// The length must equal m_catapultLength in CatapultSection. The free end rests at 25 - 17.4 =
    /// 7.6, just beyond the end of the road at 7.5.
    /// </summary>
    private const float k_arm = 17.4f, k_thickness = 0.4f, k_mass = 12, k_steepest = 50;
    private const float k_swings = 2.6f, k_calm = 0.02f;
    private const float k_launchPad = 13.6f;        // the front wheels press it when the vehicle reaches the far half of the arm

    // As studio/models/catapult.py builds it.
    private static readonly Vector3 s_dial = new(6.2f, 4, 3.2f);

    protected override void AddPit(SceneObject section, TrackTheme theme)
    {
        theme.AddGround(section, from: 0, k_road);
        section.AddFloor(Vector2.Zero, new(k_road, 0));
        theme.World.Create("Pit", pit => Pit.AddTo(pit, theme, k_length - k_road), section, Pose.At(k_road, 0));
    }

    protected override void Build(SceneObject half, Body ground, Lane lane, TrackTheme theme)
    {
        theme.AddModel(half, "catapultframe", Pose.At(k_length, 0));
        theme.AddModel(half, "dial", Pose.At(s_dial));
        var needle = theme.AddModel(half, "needle", Pose.At(s_dial)).Owner;
        var pad = PressPad.AddTo(half, lane, ground, k_pad, theme);
        var whole = lane.AddPart(half, "Arm", Pose.At(k_length, 0), arm =>
        {
            // CatapultSection requires the body and the spring that this adds.
            BuildArm(arm, ground);
            theme.AddModel(arm, "catapult");
            var section = arm.Add<CatapultSection>();
            section.m_buttonCharge = pad;
            section.m_needle = needle;
            // The sounds sit on the half, so they don't swing with the arm.
            section.m_chargeAudio = half.AddNearSound("catapult-charge");
            section.m_fireAudio = half.AddNearSound("catapult-fire");
        });
        // Has to wait until the arm exists, because the plate is attached to its body.
        whole.Require<CatapultSection>().m_buttonLaunch = PressPad.AddPlate(half, lane, whole.Require<Body>(), k_launchPad, theme);
    }

    private static void BuildArm(SceneObject arm, Body ground)
    {
        arm.Add<Body>().Mass = k_mass;
        var floor = arm.Add<BoxCollider>();
        floor.Size = new Vector2(k_arm, k_thickness);
        // Puts the hinge at the upper right corner of the box, so the top of the resting arm is
        // level with the road.
        floor.Offset = new Vector2(-k_arm, -k_thickness) / 2;
        floor.Friction = TrackFloor.k_friction;
        var hinge = arm.Add<HingeJoint>();
        hinge.Connected = ground;
        // The section pulls towards 90 degrees, so it is this stop that ends the swing.
        hinge.Limits = (0, k_steepest);
        var spring = arm.Add<SpringJoint>();
        spring.Connected = ground;
        spring.Anchor = new Vector2(-k_arm, 0);
        // At rest both ends of the spring meet at the free end. After a launch the section keeps
        // this point 1 to 3 degrees ahead of the arm, about 0.3 to 0.9 away, so a full charge
        // pulls some three times as hard.
        spring.ConnectedAnchor = new Vector2(k_length - k_arm, 0);
        spring.Distance = 0;
        spring.Frequency = k_swings;
        spring.DampingRatio = k_calm;
    }
}
