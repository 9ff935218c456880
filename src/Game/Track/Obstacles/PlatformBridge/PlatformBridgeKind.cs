using Engine;

namespace BobbleRally;

/// <summary>A solid deck in a ravine, lower or higher than its edges.</summary>
internal sealed class PlatformBridgeKind() : SectionKind(LevelSection.LevelSectionType.Ravine, "platform bridge section")
{
    public override string Suffix => "BridgePlatform";

    public override Obstacle? AsObstacle => Obstacle.PlatformBridge;

    public override bool IsOptional => true;

    public override bool Holds(LevelSection section) => base.Holds(section) && section.m_bridgeType == LevelSection.BridgeType.Platform;

    public override IEnumerable<string> MistakesIn(LevelSection section, Track track) => [];

    public override void Read(SectionData data, LevelSection section) => section.m_platformOffset = data.PlatformOffset;
}
