using System.Text.Json;
using System.Text.Json.Serialization;
using System.Text.Json.Serialization.Metadata;
using Engine;

namespace BobbleRally;

/// <summary>What may stand in a line of pieces: a piece, written as "hop 3.5", or a section by hand.</summary>
[JsonConverter(typeof(Reading))]
public sealed class TrackPart
{
    private readonly SectionData? m_section;

    private TrackPart(string? piece, SectionData? section) => (Piece, m_section) = (piece == null ? null : new Piece(piece), section);

    internal Piece? Piece { get; }

    internal IEnumerable<SectionData> Lay() => Piece?.Lay() ?? [m_section!];

    public static implicit operator TrackPart(string piece) => new(piece, null);
    public static implicit operator TrackPart(SectionData section) => new(null, section);

    internal sealed class Reading : ValueText<TrackPart>
    {
        public override TrackPart Read(ref Utf8JsonReader reader, Type typeToConvert, JsonSerializerOptions options) =>
            reader.TokenType == JsonTokenType.String
                ? new(reader.GetString(), null)
                : new(null, JsonSerializer.Deserialize(ref reader, (JsonTypeInfo<SectionData>)options.GetTypeInfo(typeof(SectionData))));
    }
}
