using Engine;

namespace BobbleRally;

/// <summary>A plank that tips once the vehicle is past its middle.</summary>
internal sealed class SeeSawKind() : SectionKind(LevelSection.LevelSectionType.SeeSaw, "see saw")
{
    public override bool HasPit => true;

    public override Curve LineOf(LevelSection section) => Level(25);
}
