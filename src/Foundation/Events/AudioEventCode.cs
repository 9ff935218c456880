using System.Text.Json.Serialization;
using Engine;

namespace BobbleRally;

/// <summary>
/// Moments that can be heard. What comes with a loop's event is a float that it divides its strength by, and with a volume
/// multiplier's the multiplier, alone or in an array with the speed of the change.
/// </summary>
[GameEventEnum]
[JsonConverter(typeof(NameText<AudioEventCode>))]
public enum AudioEventCode
{
    None = -1,
    GiftOpens,
    GiftContentsAppear,
    GiftTruck,
    GiftCoins,
    GiftDiamond,
    BridgeCrumble,
    RopeBridge,
    BombTimer,
    RunOutOfFuel,
    SuccessStunt,
    SuccessWheelie,
    SuccessBigAir,
    FuelCollected,
    RaceWon,
    RaceLost,
    SetMusicVolumeMultiplier,
    UIEngineRev,
    HawkCry,
    BigAirLoop,
    DuckMusic,
    UnduckMusic,
    CrowdCheering,
    SetVideoPlayingVolumeMultiplier,
}
