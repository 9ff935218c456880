// A section of a track: its kind, its shape, the values of its obstacle, and what lies on it.
//   LevelSection.Curve     the line of the ground
//   LevelSection.Pickups   coins and fuel cans
//   LevelSection.Prop      props
//   LevelSection.Booster ...   the values of each obstacle, in its own folder
using System.Numerics;
using System.Text.Json.Serialization;
using Engine;

namespace BobbleRally;

public sealed partial class LevelSection
{
    internal LevelSectionType m_type;

    internal Origin m_origin = new("", 0);

    /// <summary>The designer's data; null unless the section comes from a track's file.</summary>
    internal SectionData? m_written;

    /// <summary>Both ends of the section on its track.</summary>
    internal Vector3 m_startPos, m_endPos;

    /// <summary>The section has its own random bumps instead of the level's.</summary>
    internal bool m_noiseOverride;
    internal float m_noiseAmplitude = 1;

    internal List<Coin> m_coins = [];
    internal List<Fuel> m_fuel = [];
    internal List<Prop> m_props = [];

    public LevelSection(LevelSectionType type = LevelSectionType.Hill) => m_type = type;

    [JsonConverter(typeof(NameText<LevelSectionType>))]
    public enum LevelSectionType
    {
        Hill, Checkpoint, CarCrushing, Ravine, Drawbridge, Loop, Booster, FlipFlaps,
        Switchback, SeeSaw, PowerPulley, BoulderBash, SeeSawSmash, WreckingBall, DoorDrop, Catapult,
    }

    internal SectionKind Kind => SectionKinds.Of(this);

    /// <summary>A copy for another track, independent of this section.</summary>
    public LevelSection Copy()
    {
        var copy = (LevelSection)MemberwiseClone();
        copy.m_startPos = Vector3.Zero;
        copy.m_endPos = Vector3.Zero;
        copy.m_hillCurve = new Curve([.. m_hillCurve.Keys]);
        copy.m_equaliseCurve = new Curve([.. m_equaliseCurve.Keys]);
        copy.m_coins = m_coins.ConvertAll(coin => new Coin(coin, Vector3.Zero));
        copy.m_fuel = m_fuel.ConvertAll(can => new Fuel(can));
        copy.m_props = m_props.ConvertAll(prop => new Prop(prop, Vector3.Zero));
        return copy;
    }
}
