// One piece of a track: its kind, its shape or the values of its obstacle, and what lies on it.
//   LevelSection.Curve     the line that is driven on
//   LevelSection.Pickups   coins and fuel cans
//   LevelSection.Prop      loose things
//   LevelSection.Booster ...   the values of each kind, in its folder
using System.Numerics;

namespace BobbleRally;

public sealed partial class LevelSection
{
    internal LevelSectionType m_type;

    internal Origin m_origin = new("", 0);

    /// <summary>None unless it comes from a track's file.</summary>
    internal SectionData? m_written;

    /// <summary>Where the level has laid it.</summary>
    internal Vector3 m_startPos, m_endPos;

    /// <summary>Rough ground of its own instead of the level's.</summary>
    internal bool m_noiseOverride;
    internal float m_noiseAmplitude = 1;

    internal List<Coin> m_coins = [];
    internal List<Fuel> m_fuel = [];
    internal List<Prop> m_props = [];

    public LevelSection(LevelSectionType type = LevelSectionType.Hill) => m_type = type;

    public enum LevelSectionType
    {
        Hill, Checkpoint, CarCrushing, Ravine, Drawbridge, Loop, Booster, FlipFlaps,
        Switchback, SeeSaw, PowerPulley, BoulderBash, SeeSawSmash, WreckingBall, DoorDrop, Catapult,
    }

    internal SectionKind Kind => SectionKinds.Of(this);
}
