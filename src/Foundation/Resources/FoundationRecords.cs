using System.Text.Json.Serialization;
using Engine;

[assembly: Records<BobbleRally.FoundationRecords>]

namespace BobbleRally;

[JsonSerializable(typeof(BraskCoreConfig))]
[JsonSerializable(typeof(FontMap))]
[JsonSerializable(typeof(GameData))]
[JsonSerializable(typeof(LocalizationSettings))]
[JsonSerializable(typeof(TextSheets))]
[JsonSourceGenerationOptions(GenerationMode = JsonSourceGenerationMode.Metadata)]
internal sealed partial class FoundationRecords : JsonSerializerContext;
