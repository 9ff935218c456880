using System.Text.Json;
using System.Text.Json.Serialization;

namespace Engine;

/// <summary>How records are written in JSON files: fields in camelCase, comments allowed, a misspelt or missing field is an error.</summary>
internal static class Records
{
    private static readonly JsonSerializerOptions s_options = new()
    {
        PropertyNamingPolicy = JsonNamingPolicy.CamelCase,
        ReadCommentHandling = JsonCommentHandling.Skip,
        AllowTrailingCommas = true,
        AllowDuplicateProperties = false,
        IncludeFields = true,
        UnmappedMemberHandling = JsonUnmappedMemberHandling.Disallow,
        RespectNullableAnnotations = true,
        RespectRequiredConstructorParameters = true,
        Converters = { new JsonStringEnumConverter(), new ColorText(), new VectorText(), new PointText(), new KeyText(), new CurveText() },
    };

    public static T Read<T>(string file)
    {
        using var stream = File.OpenRead(file);
        return JsonSerializer.Deserialize<T>(stream, s_options) ?? throw new JsonException("There is nothing in it.");
    }
}
