using Engine;

namespace BobbleRally;

/// <summary>A door that rises for who waits, and breaks for who doesn't.</summary>
internal sealed class DoorDropKind() : SectionKind(LevelSection.LevelSectionType.DoorDrop, "Door Drop")
{
    public override Curve LineOf(LevelSection section) => Level(18);
}
