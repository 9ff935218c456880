// One piece of a track: its kind, its shape or the values of its obstacle, and what lies on it.
//   LevelSection.Curve     the line that is driven on, by kind
//   LevelSection.Pickups   coins and fuel cans
//   LevelSection.Prop      loose things
using System.Numerics;

namespace BobbleRally;

public sealed partial class LevelSection
{
    internal LevelSectionType m_type;

    /// <summary>The track that it was written for, and its number there, from 1.</summary>
    internal (string Track, int Number) m_origin;

    /// <summary>Where the level has laid it.</summary>
    internal Vector3 m_startPos, m_endPos;

    /// <summary>Rough ground of its own instead of the level's.</summary>
    internal bool m_noiseOverride;
    internal float m_noiseAmplitude = 1;

    internal List<Coin> m_coins = [];
    internal List<Fuel> m_fuel = [];
    internal List<Prop> m_props = [];

    // Ravine. The offset is the height of its far edge, or of the platform, above the start.
    internal float m_ravineWidth = 30, m_ravineOffset;
    internal BridgeType m_bridgeType;
    internal float m_crumbleDelay = 0.4f, m_platformOffset = -2;

    // Drawbridge
    internal DrawBridgeSection.Length m_drawbridgeLength = DrawBridgeSection.Length.Medium;
    internal float m_openingTime = 3, m_openTime = 3, m_closingTime = 3, m_closedTime = 3;
    internal float m_openAngle = 90, m_triggerDistance = -10, m_breakForce = 100;
    internal bool m_hingeFromRight, m_startOpen, m_waitForTrigger = true, m_instantRotate;

    // Every other kind
    internal LoopType m_loopType;
    internal float m_boostForce = 50;
    internal int m_configID;
    internal float m_carCrushingLength = 30, m_boulderBashRavineWidth = 10, m_wreckingBallTriggerDistance = -20;

    public LevelSection(LevelSectionType type = LevelSectionType.Hill) => m_type = type;

    public enum LevelSectionType
    {
        Hill, Checkpoint, CarCrushing, Ravine, Drawbridge, Loop, Booster, FlipFlaps,
        Switchback, SeeSaw, PowerPulley, BoulderBash, SeeSawSmash, WreckingBall, DoorDrop, Catapult,
    }

    public enum BridgeType { Off, Taut, Slack, Droopy, Crumble, Platform }

    public enum LoopType { Standard, Double, Split }

    /// <summary>The ground ends here and goes on below.</summary>
    internal bool IsWall => m_type == LevelSectionType.Loop && m_loopType == LoopType.Split;

    public bool HasRopeBridge => m_type == LevelSectionType.Ravine && m_bridgeType is BridgeType.Taut or BridgeType.Slack or BridgeType.Droopy;
}
