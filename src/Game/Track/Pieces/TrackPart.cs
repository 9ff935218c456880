using System.Text.Json;
using System.Text.Json.Serialization;
using System.Text.Json.Serialization.Metadata;
using Engine;

namespace BobbleRally;

/// <summary>An entry in a track's line of pieces: a piece ("hop 3.5"), a waymark ("see mill"), or a handmade section.</summary>
[JsonConverter(typeof(Reading))]
public sealed class TrackPart
{
    private readonly SectionData? m_section;

    private TrackPart(string line)
    {
        if (Waymark.TryRead(line, out var mark)) Waymark = mark;
        else Piece = new Piece(line);
    }

    private TrackPart(SectionData section) => m_section = section;

    internal Piece? Piece { get; }
    internal Waymark? Waymark { get; }

    internal IEnumerable<SectionData> Lay() => Piece?.Lay() ?? (m_section == null ? [] : [m_section]);

    public static implicit operator TrackPart(string line) => new(line);
    public static implicit operator TrackPart(SectionData section) => new(section);

    internal sealed class Reading : ValueText<TrackPart>
    {
        public override TrackPart Read(ref Utf8JsonReader reader, Type typeToConvert, JsonSerializerOptions options) =>
            reader.TokenType == JsonTokenType.String
                ? new(reader.GetString()!)
                : new(JsonSerializer.Deserialize(ref reader, (JsonTypeInfo<SectionData>)options.GetTypeInfo(typeof(SectionData)))!);
    }
}
