using System.Text.Json.Serialization;
using Engine;

namespace BobbleRally;

/// <summary>What a set's random tracks can do without.</summary>
[JsonConverter(typeof(NameText<Obstacle>))]
public enum Obstacle
{
    Ravine, RopeBridge, CrumbleBridge, PlatformBridge, LoopStandard, LoopDouble, LoopSplit, Drawbridge, CarCrushing, FlipFlaps,
    Switchback, Booster, SeeSaw, PowerPulley, BoulderBash, SeeSawSmash, WreckingBall, DoorDrop, Catapult,
    Trailer, TrailerB, Ball, ExplosiveIncendiary, ExplosiveShockwave, Log, LogB, Fan, Tyre, Kicker, Boulder,
}
