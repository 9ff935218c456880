using System.Text.Json.Serialization;
using Engine;

namespace BobbleRally;

public sealed partial class LevelSection
{
    /// <summary>The offset is the height of the far edge above the near one.</summary>
    internal float m_ravineWidth = 30, m_ravineOffset;
    internal BridgeType m_bridgeType;

    [JsonConverter(typeof(NameText<BridgeType>))]
    public enum BridgeType { Off, Taut, Slack, Droopy, Crumble, Platform }
}

public sealed partial record SectionData
{
    /// <summary>The width of a ravine or a boulder pit.</summary>
    public float? Width { get; init; }

    /// <summary>The height of a ravine's far edge above the near one.</summary>
    public float Offset { get; init; }
    public LevelSection.BridgeType Bridge { get; init; }
}
