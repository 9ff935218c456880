using System.Text.Json.Serialization;
using Engine;

namespace BobbleRally;

/// <summary>The obstacles that a set can exclude from its random tracks.</summary>
[JsonConverter(typeof(NameText<Obstacle>))]
public enum Obstacle
{
    Ravine, RopeBridge, CrumbleBridge, PlatformBridge, LoopStandard, LoopDouble, LoopSplit, Drawbridge, CarCrushing, FlipFlaps,
    Switchback, Booster, SeeSaw, PowerPulley, BoulderBash, SeeSawSmash, WreckingBall, DoorDrop, Catapult,
    Trailer, TrailerB, Ball, ExplosiveIncendiary, ExplosiveShockwave, Log, LogB, Fan, Tyre, Kicker, Boulder,
}
