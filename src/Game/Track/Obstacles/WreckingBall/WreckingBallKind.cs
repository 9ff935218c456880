using Engine;

namespace BobbleRally;

/// <summary>A ball on a rope, held up until somebody comes.</summary>
internal sealed class WreckingBallKind() : SectionKind(LevelSection.LevelSectionType.WreckingBall, "Wrecking Ball")
{
    public override Curve LineOf(LevelSection section) => Level(20);

    public override void Read(SectionData data, LevelSection section) => section.m_wreckingBallTriggerDistance = data.Trigger;
}
