/*
 * Stores which loop shape a section has; data that names none gets Standard, the enum's zero
 * value.
 */
using System.Text.Json.Serialization;
using Engine;

namespace BobbleRally;

public sealed partial class LevelSection
{
    internal LoopType m_loopType;

    [JsonConverter(typeof(NameText<LoopType>))]
    public enum LoopType { Standard, Double, Split }
}

public sealed partial record SectionData
{
    public LevelSection.LoopType Loop { get; init; }
}
