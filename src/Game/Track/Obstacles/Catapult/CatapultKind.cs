using Engine;

namespace BobbleRally;

/// <summary>An arm that throws who stands still on it.</summary>
internal sealed class CatapultKind() : SectionKind(LevelSection.LevelSectionType.Catapult, "Catapult")
{
    public override bool HasPit => true;

    public override Curve LineOf(LevelSection section) => Level(25);
}
