using System.Text.Json;
using System.Text.Json.Serialization;
using Engine;

namespace BobbleRally;

/// <summary>A world of the game, named after its file in content/worlds. Its templates begin with that name: "ForestTile".</summary>
[JsonConverter(typeof(NameOnly))]
public sealed record EnvironmentType(string Name)
{
    public static EnvironmentType City { get; } = new(nameof(City));
    public static EnvironmentType Canyon { get; } = new(nameof(Canyon));
    public static EnvironmentType Forest { get; } = new(nameof(Forest));

    public override string ToString() => Name;

    internal sealed class NameOnly : ValueText<EnvironmentType>
    {
        public override EnvironmentType Read(ref Utf8JsonReader reader, Type typeToConvert, JsonSerializerOptions options) =>
            reader.TokenType == JsonTokenType.String
            ? new EnvironmentType(reader.GetString()!)
            : throw new JsonException("a world is written as its name: \"Forest\".");
    }
}
