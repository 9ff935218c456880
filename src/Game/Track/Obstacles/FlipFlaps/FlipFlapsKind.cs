using Engine;

namespace BobbleRally;

/// <summary>Boards in a row that dip under the vehicle, and clap shut behind it.</summary>
internal sealed class FlipFlapsKind() : SectionKind(LevelSection.LevelSectionType.FlipFlaps, "flip flaps")
{
    public override bool HasPit => true;

    public override Curve LineOf(LevelSection section) => Level(34);
}
