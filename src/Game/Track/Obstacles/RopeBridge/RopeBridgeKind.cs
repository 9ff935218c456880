using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>A bridge of planks between two ropes, from one edge of a ravine to the other.</summary>
internal sealed class RopeBridgeKind() : SectionKind(LevelSection.LevelSectionType.Ravine, "bridge section")
{
    internal const float k_shortest = 5;

    // If the planks were lighter, the bridge would bend to a corner under a vehicle. The hinges must bear a pull of 840 when a vehicle drives
    // over the longest bridge (40 units), and far more when a heavy vehicle lands on it.
    private const float k_plankMass = 1.2f, k_breakForce = 5000;

    public override string Suffix => "BridgeSection";

    public override Obstacle? AsObstacle => Obstacle.RopeBridge;

    public override bool IsOptional => true;

    public override bool Holds(LevelSection section) => section.HasRopeBridge;

    public override IEnumerable<string> MistakesIn(LevelSection section, Track track)
    {
        if (Track.GetSectionLength(section) - 2 * track.m_bridgeOffset < k_shortest) yield return $"a bridge needs a ravine of at least {k_shortest}.";
    }

    public override void AddTemplates(TrackTheme theme) => theme.Add(Suffix, plank => BuildPlank(plank, theme));

    public override ITrackPiece Build(Track track, Template template) => new RopeBridge(track, template);

    private static void BuildPlank(SceneObject plank, TrackTheme theme)
    {
        var section = plank.Add<RopeBridgeSection>();
        section.m_breakForce = k_breakForce;
        section.m_plank = theme.AddModel(plank, "plank").Owner;
        section.m_post = theme.AddModel(plank, "post").Owner;
        section.m_rope = theme.AddModel(plank, "rope").Owner;
        var body = plank.Add<Body>();
        body.Mass = k_plankMass;
        body.Damping = 0.6f;
        body.AngularDamping = 1;
        var board = plank.Add<BoxCollider>();
        board.Size = new Vector2(1, 0.14f);
        board.Offset = new Vector2(0, -0.07f);
        board.Friction = TrackFloor.k_friction;
        board.IgnoresGround = true;
        var hinge = plank.Add<HingeJoint>();
        hinge.Anchor = new Vector2(0.5f, 0);
        hinge.ConnectedAnchor = new Vector2(-0.5f, 0);
        plank.AddNearSound("debris-2");
    }
}
