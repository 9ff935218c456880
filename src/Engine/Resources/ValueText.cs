using System.Globalization;
using System.Numerics;
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Engine;

/// <summary>One of a few names. Whoever writes another is told which there are.</summary>
internal sealed class NameText : JsonConverterFactory
{
    public override bool CanConvert(Type typeToConvert) => typeToConvert.IsEnum;

    public override JsonConverter CreateConverter(Type typeToConvert, JsonSerializerOptions options) =>
        (JsonConverter)Activator.CreateInstance(typeof(Of<>).MakeGenericType(typeToConvert))!;

    private sealed class Of<T> : JsonConverter<T> where T : struct, Enum
    {
        public override T Read(ref Utf8JsonReader reader, Type typeToConvert, JsonSerializerOptions options) =>
            reader.TokenType == JsonTokenType.String && Enum.TryParse<T>(reader.GetString(), ignoreCase: true, out var value) && Enum.IsDefined(value)
                ? value
                : throw new JsonException($"this is one of {string.Join(", ", Enum.GetNames<T>())}.");

        public override T ReadAsPropertyName(ref Utf8JsonReader reader, Type typeToConvert, JsonSerializerOptions options) =>
            Enum.TryParse<T>(reader.GetString(), ignoreCase: true, out var value)
                ? value
                : throw new JsonException($"a name here is one of {string.Join(", ", Enum.GetNames<T>())}.");

        public override void Write(Utf8JsonWriter writer, T value, JsonSerializerOptions options) => writer.WriteStringValue(value.ToString());
    }
}

/// <summary>A colour as "3d9df0".</summary>
internal sealed class ColorText : JsonConverter<Color>
{
    public override Color Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) =>
        reader.GetString() is { Length: 6 } text && uint.TryParse(text, NumberStyles.HexNumber, CultureInfo.InvariantCulture, out uint code)
            ? Color.Rgb(code)
            : throw new JsonException("A colour is written as six digits: \"3d9df0\".");

    public override void Write(Utf8JsonWriter writer, Color value, JsonSerializerOptions options) =>
        writer.WriteStringValue(string.Create(CultureInfo.InvariantCulture, $"{Part(value.R)}{Part(value.G)}{Part(value.B)}"));

    private static string Part(float share) => ((int)MathF.Round(Math.Clamp(share, 0, 1) * 255)).ToString("x2", CultureInfo.InvariantCulture);
}

/// <summary>A place or direction as [x, y, z].</summary>
internal sealed class VectorText : JsonConverter<Vector3>
{
    public override Vector3 Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) =>
        JsonSerializer.Deserialize<float[]>(ref reader, options) is [var x, var y, var z]
            ? new Vector3(x, y, z)
            : throw new JsonException("A place or direction is written as three numbers: [x, y, z].");

    public override void Write(Utf8JsonWriter writer, Vector3 value, JsonSerializerOptions options) =>
        JsonSerializer.Serialize<float[]>(writer, [value.X, value.Y, value.Z], options);
}

/// <summary>A point on the screen's plane as [x, y].</summary>
internal sealed class PointText : JsonConverter<Vector2>
{
    public override Vector2 Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) =>
        JsonSerializer.Deserialize<float[]>(ref reader, options) is [var x, var y]
            ? new Vector2(x, y)
            : throw new JsonException("A point is written as two numbers: [x, y].");

    public override void Write(Utf8JsonWriter writer, Vector2 value, JsonSerializerOptions options) =>
        JsonSerializer.Serialize<float[]>(writer, [value.X, value.Y], options);
}

/// <summary>A curve as its points, [time, value], joined by straight lines.</summary>
internal sealed class CurveText : JsonConverter<Curve>
{
    public override Curve Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) =>
        Curve.Straight([.. (JsonSerializer.Deserialize<Vector2[]>(ref reader, options) ?? []).Select(point => (point.X, point.Y))]);

    public override void Write(Utf8JsonWriter writer, Curve value, JsonSerializerOptions options) =>
        JsonSerializer.Serialize(writer, value.Keys.Select(key => new Vector2(key.Time, key.Value)), options);
}

/// <summary>
/// A point of a smooth curve as [time, value], where the curve is level, as [time, value, slope], or with a corner as
/// [time, value, slope before, slope after].
/// </summary>
internal sealed class KeyText : JsonConverter<CurveKey>
{
    public override CurveKey Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) =>
        JsonSerializer.Deserialize<float[]>(ref reader, options) switch
        {
            [var time, var value] => new CurveKey(time, value),
            [var time, var value, var slope] => new CurveKey(time, value, slope, slope),
            [var time, var value, var before, var after] => new CurveKey(time, value, before, after),
            _ => throw new JsonException("A point of a curve is written as [x, y], [x, y, slope] or [x, y, slope before, slope after]."),
        };

    public override void Write(Utf8JsonWriter writer, CurveKey value, JsonSerializerOptions options) =>
        JsonSerializer.Serialize<float[]>(writer, [value.Time, value.Value, value.In, value.Out], options);
}
