/*
 * Singles out ravines with a plank bridge; the ravine test covers all three types, as "or" joins
 * patterns here.
 */
namespace BobbleRally;

public sealed partial class LevelSection
{
    public bool HasRopeBridge => m_type == LevelSectionType.Ravine && m_bridgeType is BridgeType.Taut or BridgeType.Slack or BridgeType.Droopy;
}
