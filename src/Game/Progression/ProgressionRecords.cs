using System.Text.Json.Serialization;
using Engine;

[assembly: Records<BobbleRally.ProgressionRecords>]

namespace BobbleRally;

[JsonSerializable(typeof(SetLibraryData))]
[JsonSerializable(typeof(StageData))]
[JsonSerializable(typeof(GiftData))]
[JsonSourceGenerationOptions(GenerationMode = JsonSourceGenerationMode.Metadata)]
internal sealed partial class ProgressionRecords : JsonSerializerContext;
