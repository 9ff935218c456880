using System.Text.Json.Serialization;

[assembly: Engine.Records<Engine.EngineRecords>]

namespace Engine;

[JsonSerializable(typeof(Palette))]
[JsonSourceGenerationOptions(GenerationMode = JsonSourceGenerationMode.Metadata)]
internal sealed partial class EngineRecords : JsonSerializerContext;
