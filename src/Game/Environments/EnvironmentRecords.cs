using System.Text.Json.Serialization;
using Engine;

[assembly: Records<BobbleRally.EnvironmentRecords>]

namespace BobbleRally;

[JsonSerializable(typeof(EnvironmentData))]
[JsonSerializable(typeof(MoodData))]
[JsonSourceGenerationOptions(GenerationMode = JsonSourceGenerationMode.Metadata)]
internal sealed partial class EnvironmentRecords : JsonSerializerContext;
