using Engine;

namespace BobbleRally;

/// <summary>A pit with boulders that roll under the wheels, and ground behind it.</summary>
internal sealed class BoulderBashKind() : SectionKind(LevelSection.LevelSectionType.BoulderBash, "Boulder Bash")
{
    private const float k_behind = 35;

    public override Curve LineOf(LevelSection section) => Level(section.m_boulderBashRavineWidth + k_behind);

    public override void Read(SectionData data, LevelSection section) => section.m_boulderBashRavineWidth = data.Width ?? section.m_boulderBashRavineWidth;
}
