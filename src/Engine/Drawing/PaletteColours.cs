using System.Text.Json;
using System.Text.Json.Serialization;

namespace Engine;

/// <summary>Other colours for some columns of the palette. They are painted before anything is drawn, so they cost nothing.</summary>
public sealed record PaletteColours
{
    /// <summary>A column's colour; its shadows and lights follow.</summary>
    public Dictionary<string, Color> Plain { get; init; } = [];

    /// <summary>For land and mountains, which take their colour from height.</summary>
    public Dictionary<string, RampStop[]> Ramps { get; init; } = [];
}

/// <summary>Written as [0.2, "86c04a"].</summary>
/// <param name="At">Share of the height.</param>
[JsonConverter(typeof(Text))]
public readonly record struct RampStop(float At, Color Color)
{
    private sealed class Text : JsonConverter<RampStop>
    {
        public override RampStop Read(ref Utf8JsonReader reader, Type typeToConvert, JsonSerializerOptions options) =>
            JsonSerializer.Deserialize<JsonElement[]>(ref reader, options) is [{ ValueKind: JsonValueKind.Number } at, { ValueKind: JsonValueKind.String } color]
                ? new RampStop(at.GetSingle(), color.Deserialize<Color>(options))
                : throw new JsonException("A colour at a height is written as [0.2, \"86c04a\"].");

        public override void Write(Utf8JsonWriter writer, RampStop value, JsonSerializerOptions options) => throw new NotSupportedException();
    }
}
