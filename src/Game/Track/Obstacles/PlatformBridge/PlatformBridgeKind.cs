/*
 * Builds a platform across a ravine and reports measurements that would stop a vehicle.
 * AddTemplates prepares a platform without a length, as that differs between sections. The
 * callback in Build then moves each instance to its section's height and has PlatformBridgeSection
 * fit it to the ravine.
 */
using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>A solid platform in a ravine, lower or higher than the edges.</summary>
internal sealed class PlatformBridgeKind() : SectionKind(LevelSection.LevelSectionType.Ravine, "platform bridge section")
{
    private const float k_shortest = 5, k_highestStep = 0.4f;

    public override string Suffix => "BridgePlatform";

    public override Obstacle? AsObstacle => Obstacle.PlatformBridge;

    public override bool IsOptional => true;

    public override bool IsStill => true;

    public override bool Holds(LevelSection section) => base.Holds(section) && section.m_bridgeType == LevelSection.BridgeType.Platform;

    public override IEnumerable<string> MistakesIn(LevelSection section, Track track)
    {
        // The platform is inset at both edges: with a bridge offset of 1, a ravine of 8 leaves 6,
        // but one of 6.5 leaves 4.5 and is reported.
        if (section.m_ravineWidth - 2 * track.m_bridgeOffset < k_shortest) yield return $"a platform needs a ravine of at least {k_shortest}.";
        if (section.m_platformOffset > k_highestStep)
            yield return $"its platform is {section.m_platformOffset:0.##} above the near edge. Nobody gets up more than {k_highestStep}.";
        // Both heights count from the near edge. With the platform at -2, a ravine offset of 0
        // makes a wall of 2 and is reported, while -1.8 leaves 0.2 and passes.
        if (section.m_ravineOffset - section.m_platformOffset is > k_highestStep and var wall)
            yield return $"its far edge is {wall:0.##} above the platform. Nobody gets up more than {k_highestStep}: give the ravine a lower \"offset\".";
    }

    public override void Read(SectionData data, LevelSection section) => section.m_platformOffset = data.PlatformOffset;

    public override void AddTemplates(TrackTheme theme) => theme.Add(Suffix, platform =>
    {
        var section = platform.Add<PlatformBridgeSection>();
        platform.Add<EdgeCollider>().Friction = TrackFloor.k_friction;
        section.m_tile = theme.TileOf("bridgedeck");
        // These rows have no mesh until SetLength gives them one of the right length.
        section.m_middles = [.. Lane.Both.Select(lane => theme.World.Create("Middle", _ => { }, platform, Pose.At(0, 0, lane.Depth)).Add<ModelView>())];
        // The far support has its own parent, so that SetLength can move both lanes' models at
        // once.
        section.m_end = theme.World.Create("End", platform);
        foreach (var lane in Lane.Both)
        {
            theme.AddModel(platform, "bridgeend", Pose.At(0, 0, lane.Depth));
            theme.AddModel(section.m_end, "bridgeend", Pose.At(0, 0, lane.Depth) with { Scale = new(-1, 1, 1) });
        }
        // The sound needs its own object because RollingSound moves its owner along with the
        // vehicle.
        theme.World.Create("Sound", sound =>
        {
            sound.AddNearSound("bridge-solid").Loops = true;
            section.m_rolling = sound.Add<RollingSound>();
        }, platform);
    });

    public override ITrackPiece Build(Track track, Template template) =>
        new InstancePiece(track, track.AddAsset(template), (platform, section) => PositionBridgePlatform(track, platform, section));

    private static void PositionBridgePlatform(Track track, SceneObject platform, LevelSection section)
    {
        // This adds to the position, so a second call on the same instance would shift it again.
        platform.Position += new Vector3(track.m_bridgeOffset, section.m_platformOffset, 0);
        platform.Require<PlatformBridgeSection>().SetLength(section.m_ravineWidth - 2 * track.m_bridgeOffset);
    }
}
