/*
 * Builds a pit of boulders between two stretches of level ground, as wide as the designer asks.
 * AddTemplates makes one template for all widths and hands its movable parts to a
 * BoulderBashSection; SetUp later gives each instance its own width. LineOf and HoleIn describe
 * the same pit to the rest of the track, so they have to agree with the ground and floors of the
 * template. Each lane gets its own set of boulders.
 */
using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>A pit full of boulders, which stick out a little and roll under the wheels. The ground behind it gives the vehicle room to settle.</summary>
internal sealed class BoulderBashKind() : SectionKind(LevelSection.LevelSectionType.BoulderBash, "Boulder Bash")
{
    private const float k_behind = 25;
    private const float k_mass = 3, k_slowness = 0.3f;

    /// <summary>Boulders in the same pit have different models.</summary>
    public static string[] Looks { get; } = ["boulder", "boulderb", "boulderc"];

    /// <summary>
    /// The ground before the pit, the pit itself, and the ground behind it. The last is as long as
    /// the floor of "End" in the template, so both use k_behind.
    /// </summary>
    public override Curve LineOf(LevelSection section) => Level(BoulderBashSection.k_start + section.m_boulderBashRavineWidth + k_behind);

    public override (float From, float To)? HoleIn(LevelSection section) =>
        (BoulderBashSection.k_start, BoulderBashSection.k_start + section.m_boulderBashRavineWidth);

    /// <summary>
    /// Without a width in the data, the section keeps the one it has.
    /// </summary>
    public override void Read(SectionData data, LevelSection section) => section.m_boulderBashRavineWidth = data.Width ?? section.m_boulderBashRavineWidth;

    public override IEnumerable<string> MistakesIn(LevelSection section, Track track)
    {
        // Both limits are themselves allowed.
        if (section.m_boulderBashRavineWidth is < BoulderBashSection.k_narrowest or > BoulderBashSection.k_widest)
            yield return $"a pit for boulders is {BoulderBashSection.k_narrowest} to {BoulderBashSection.k_widest} wide.";
    }

    public override void AddTemplates(TrackTheme theme) => theme.Add(Suffix, bash =>
    {
        const float Start = BoulderBashSection.k_start;
        theme.AddGround(bash, from: 0, Start);
        bash.AddFloor(Vector2.Zero, new(Start, 0));
        WarningSign.AddTo(bash, theme, "signwaits");
        theme.World.Create("Near edge", edge => Cliff.AddTo(edge, theme), bash, Pose.At(Start, 0));
        var section = bash.Add<BoulderBashSection>();
        // The far side is laid as if the pit had no width, and hangs on one object. Moved along x
        // by the width, it begins where HoleIn ends.
        section.m_end = theme.World.Create("End", end =>
        {
            theme.AddGround(end, Start, k_behind);
            end.AddFloor(new(Start, 0), new(Start + k_behind, 0));
            // The same cliff as at the near edge, mirrored in x so that it faces the pit from the
            // other side.
            theme.World.Create("Far edge", edge => Cliff.AddTo(edge, theme), end, Pose.At(Start, 0) with { Scale = new Vector3(-1, 1, 1) });
        }, bash);
        section.m_back = theme.World.Create("Back", back => Cliff.AddLook(back, theme), bash);
        // The bottom is made for the narrowest pit. The section also gets the tile, the floor's
        // collider and the death line, because what spans the pit depends on a width that isn't
        // known yet.
        section.m_bottom = theme.AddGround(bash, Start, BoulderBashSection.k_narrowest, -BoulderBashSection.k_depth);
        section.m_bottomTile = theme.Tile;
        section.m_bottomFloor = theme.World.Create("Bottom", _ => { }, bash).Add<EdgeCollider>();
        section.m_ravineDeathTrigger = theme.World.Create("Death line", line => line.Tag = Tags.k_ravineDeathTrigger, bash).Add<EdgeCollider>();
        section.m_ravineDeathTrigger.IsTrigger = true;
        // One array of boulders for each lane, in the order of Lane.Both.
        section.m_boulders = Array.ConvertAll(Lane.Both, lane => AddBoulders(bash, lane, theme));
    });

    protected override void SetUp(SceneObject instance, LevelSection section) =>
        instance.Require<BoulderBashSection>().RavineWidth = section.m_boulderBashRavineWidth;

    private static SceneObject[] AddBoulders(SceneObject bash, Lane lane, TrackTheme theme)
    {
        // The section keeps this array, so its length is the number of boulders that a lane has at
        // hand, whatever the pit's width.
        var boulders = new SceneObject[BoulderBashSection.k_most];
        lane.AddTo(bash, half =>
        {
            for (int i = 0; i < boulders.Length; i++)
            {
                // The lane with a positive depth starts one look later, so boulders of the same
                // index differ between the lanes: index 0 is "boulder" in one and "boulderb" in
                // the other, and index 2 is "boulderc" and "boulder".
                string look = Looks[(i + (lane.Depth > 0 ? 1 : 0)) % Looks.Length];
                boulders[i] = lane.AddPart(half, "Boulder", Pose.Identity, boulder => Build(boulder, look, theme));
            }
        });
        return boulders;
    }

    private static void Build(SceneObject boulder, string look, TrackTheme theme)
    {
        // BoulderAudio requires a Body on the same object, and reads its speed to tell whether the
        // boulder rolls.
        var body = boulder.Add<Body>();
        body.Mass = k_mass;
        body.AngularDamping = k_slowness;
        var stone = boulder.Add<CircleCollider>();
        stone.Radius = BoulderBashSection.k_radius;
        stone.Friction = TrackFloor.k_friction;
        theme.AddModel(boulder, look);
        // The faces are told apart by position: asleep, calm, dizzy.
        boulder.Add<BoulderFace>().m_faces = new(
            theme.AddModel(boulder, "boulderasleep").Owner, theme.AddModel(boulder, "bouldercalm").Owner, theme.AddModel(boulder, "boulderdizzy").Owner);
        var audio = boulder.Add<BoulderAudio>();
        // This one can't be left out: BoulderAudio reads its volume as soon as it is created, and
        // doesn't check for null as it does with the other two.
        audio.m_rollingLoopAudio = boulder.AddNearSound("boulder-roll");
        audio.m_groundImpactAudio = boulder.AddNearSound("boulder-land");
        audio.m_truckImpactAudio = boulder.AddNearSound("boulder-hit");
    }
}
