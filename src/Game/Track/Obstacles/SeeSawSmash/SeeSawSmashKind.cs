using Engine;

namespace BobbleRally;

/// <summary>A flap that drops the vehicle into the depth, and an arm that brings it up again.</summary>
internal sealed class SeeSawSmashKind() : SectionKind(LevelSection.LevelSectionType.SeeSawSmash, "See Saw Smash")
{
    private const float k_length = 80, k_depth = 25, k_exit = -11.6f;

    public override bool HasPit => true;

    public override bool IsWall => true;

    public override Curve LineOf(LevelSection section) =>
        new(new CurveKey(0, 0), new CurveKey(k_fall, -k_depth), new CurveKey(k_length - k_fall, -k_depth), new CurveKey(k_length, k_exit));
}
