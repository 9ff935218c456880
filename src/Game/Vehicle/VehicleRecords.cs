using System.Text.Json.Serialization;
using Engine;

[assembly: Records<BobbleRally.VehicleRecords>]

namespace BobbleRally;

[JsonSerializable(typeof(VehicleData))]
[JsonSerializable(typeof(EffectData))]
[JsonSerializable(typeof(UpgradeTables))]
[JsonSerializable(typeof(PrestigeData))]
[JsonSerializable(typeof(TruckAudioData))]
[JsonSerializable(typeof(SignatureData))]
[JsonSourceGenerationOptions(GenerationMode = JsonSourceGenerationMode.Metadata)]
internal sealed partial class VehicleRecords : JsonSerializerContext;
