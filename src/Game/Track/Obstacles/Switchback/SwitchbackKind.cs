using Engine;

namespace BobbleRally;

/// <summary>Three ramps one below the other, and the middle one leads back.</summary>
internal sealed class SwitchbackKind() : SectionKind(LevelSection.LevelSectionType.Switchback, "switchback")
{
    public override bool IsWall => true;

    public override Curve LineOf(LevelSection section) => Drop(depth: 20, length: 25);
}
