using System.Text.Json.Serialization;
using Engine;

[assembly: Records<BobbleRally.SoundRecords>]

namespace BobbleRally;

/// <summary>For each tune the key of the jingles that go with it: a letter for each half bar, in content/sounds/harmony.json.</summary>
internal sealed class Harmony : Dictionary<string, string>;

[JsonSerializable(typeof(Harmony))]
[JsonSourceGenerationOptions(GenerationMode = JsonSourceGenerationMode.Metadata)]
internal sealed partial class SoundRecords : JsonSerializerContext;
