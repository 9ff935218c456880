using Engine;

namespace BobbleRally;

/// <summary>A lift that sinks under the weight of the vehicle.</summary>
internal sealed class PowerPulleyKind() : SectionKind(LevelSection.LevelSectionType.PowerPulley, "Power Pulley")
{
    public override bool IsWall => true;

    public override Curve LineOf(LevelSection section) => Drop(depth: 20, length: 25);
}
