using Engine;

namespace BobbleRally;

/// <summary>A bridge of blocks that fall one after the other once they are touched.</summary>
internal sealed class CrumbleBridgeKind() : SectionKind(LevelSection.LevelSectionType.Ravine, "crumble section")
{
    public override string Suffix => "BridgeCrumble";

    public override Obstacle? AsObstacle => Obstacle.CrumbleBridge;

    public override bool IsOptional => true;

    public override bool Holds(LevelSection section) => base.Holds(section) && section.m_bridgeType == LevelSection.BridgeType.Crumble;

    public override IEnumerable<string> MistakesIn(LevelSection section, Track track) => [];

    public override void Read(SectionData data, LevelSection section) => section.m_crumbleDelay = data.CrumbleDelay;
}
