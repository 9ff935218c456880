using System.Text.Json.Serialization;
using Engine;

[assembly: Records<BobbleRally.TrackRecords>]

namespace BobbleRally;

[JsonSerializable(typeof(LevelData))]
[JsonSerializable(typeof(ChunkListData))]
[JsonSerializable(typeof(FlightData))]
[JsonSourceGenerationOptions(GenerationMode = JsonSourceGenerationMode.Metadata)]
internal sealed partial class TrackRecords : JsonSerializerContext;
