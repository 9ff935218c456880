using System.Text.Json;
using System.Text.Json.Serialization;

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

    private sealed class Reading : JsonConverter<TrackPart>
    {
        public override TrackPart Read(ref Utf8JsonReader reader, Type typeToConvert, JsonSerializerOptions options) =>
            reader.TokenType == JsonTokenType.String ? new(reader.GetString(), null) : new(null, JsonSerializer.Deserialize<SectionData>(ref reader, options));

        public override void Write(Utf8JsonWriter writer, TrackPart value, JsonSerializerOptions options) => throw new NotSupportedException();
    }
}
