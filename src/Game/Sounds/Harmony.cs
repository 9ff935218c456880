using System.Text.Json.Serialization;
using Engine;

[assembly: Records<BobbleRally.SoundRecords>]

namespace BobbleRally;

/// <summary>The chords of each tune, from content/sounds/harmony.json: a letter for each half bar.</summary>
internal sealed class Harmony : Dictionary<string, string>;

/// <param name="Keys">The key of the jingles that fit the music, for each half bar.</param>
/// <param name="Soft">The bar in which the soft part before the last refrain begins.</param>
/// <param name="Refrain">The bar in which the last refrain begins.</param>
internal sealed record Score(string Keys, int Soft, int Refrain)
{
    private const char k_part = '|';

    public static readonly Score Unknown = new("G", 0, 0);

    public int Bars => Math.Max(Keys.Length / 2, 1);

    public static Score Read(string text) => text.Split(k_part) is [var loud, var soft, var refrain]
        ? new(loud + soft + refrain, loud.Length / 2, (loud.Length + soft.Length) / 2) : Unknown;
}

[JsonSerializable(typeof(Harmony))]
[JsonSourceGenerationOptions(GenerationMode = JsonSourceGenerationMode.Metadata)]
internal sealed partial class SoundRecords : JsonSerializerContext;
