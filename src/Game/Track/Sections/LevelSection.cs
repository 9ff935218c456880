// One piece of a track: its kind, its shape or the values of its obstacle, and what lies on it.
//   LevelSection.Curve     the line that is driven on
//   LevelSection.Pickups   coins and fuel cans
//   LevelSection.Prop      loose things
//   LevelSection.Booster ...   the values of each kind, in its folder
using System.Numerics;
using System.Text.Json.Serialization;
using Engine;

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

    [JsonConverter(typeof(NameText<LevelSectionType>))]
    public enum LevelSectionType
    {
        Hill, Checkpoint, CarCrushing, Ravine, Drawbridge, Loop, Booster, FlipFlaps,
        Switchback, SeeSaw, PowerPulley, BoulderBash, SeeSawSmash, WreckingBall, DoorDrop, Catapult,
    }

    internal SectionKind Kind => SectionKinds.Of(this);

    /// <summary>For another track, which has to lay it. What happens there doesn't change this one.</summary>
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
