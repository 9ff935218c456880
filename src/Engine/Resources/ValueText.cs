using System.Globalization;
using System.Numerics;
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Engine;

/// <summary>How one kind of value is written in content. The game never writes any.</summary>
public abstract class ValueText<T> : JsonConverter<T>
{
    public sealed override void Write(Utf8JsonWriter writer, T value, JsonSerializerOptions options) => throw new NotSupportedException();
}

/// <summary>
/// One of a few names, as an enumeration says by [JsonConverter(typeof(NameText&lt;Speed&gt;))]. A designer who writes another is told which there are.
/// </summary>
public sealed class NameText<T> : ValueText<T> where T : struct, Enum
{
    public override T Read(ref Utf8JsonReader reader, Type typeToConvert, JsonSerializerOptions options) =>
        reader.TokenType == JsonTokenType.String && Enum.TryParse<T>(reader.GetString(), ignoreCase: true, out var value) && Enum.IsDefined(value)
            ? value
            : throw new JsonException($"it must be one of {string.Join(", ", Enum.GetNames<T>())}.");

    public override T ReadAsPropertyName(ref Utf8JsonReader reader, Type typeToConvert, JsonSerializerOptions options) =>
        Enum.TryParse<T>(reader.GetString(), ignoreCase: true, out var value)
            ? value
            : throw new JsonException($"a name here must be one of {string.Join(", ", Enum.GetNames<T>())}.");
}

/// <summary>A colour as "3d9df0".</summary>
public sealed class ColorText : ValueText<Color>
{
    public override Color Read(ref Utf8JsonReader reader, Type typeToConvert, JsonSerializerOptions options) =>
        reader.TokenType == JsonTokenType.String && reader.GetString() is { Length: 6 } text
        && uint.TryParse(text, NumberStyles.HexNumber, CultureInfo.InvariantCulture, out uint code)
            ? Color.Rgb(code)
            : throw new JsonException("A colour is written as six digits: \"3d9df0\".");
}

/// <summary>A colour at a height as [0.2, "86c04a"].</summary>
public sealed class RampText : ValueText<RampStop>
{
    private static readonly ColorText s_color = new();

    public override RampStop Read(ref Utf8JsonReader reader, Type typeToConvert, JsonSerializerOptions options)
    {
        if (reader.TokenType == JsonTokenType.StartArray && reader.Read() && reader.TokenType == JsonTokenType.Number)
        {
            float at = reader.GetSingle();
            if (reader.Read() && reader.TokenType == JsonTokenType.String)
            {
                var color = s_color.Read(ref reader, typeof(Color), options);
                if (reader.Read() && reader.TokenType == JsonTokenType.EndArray) return new RampStop(at, color);
            }
        }
        throw new JsonException("A colour at a height is written as [0.2, \"86c04a\"].");
    }
}

/// <summary>A place or direction as [x, y, z].</summary>
internal sealed class VectorText : ValueText<Vector3>
{
    public override Vector3 Read(ref Utf8JsonReader reader, Type typeToConvert, JsonSerializerOptions options) =>
        Numbers.Read(ref reader, most: 3) is [var x, var y, var z]
            ? new Vector3(x, y, z)
            : throw new JsonException("A place or direction is written as three numbers: [x, y, z].");
}

/// <summary>A point on the screen's plane as [x, y].</summary>
internal sealed class PointText : ValueText<Vector2>
{
    public override Vector2 Read(ref Utf8JsonReader reader, Type typeToConvert, JsonSerializerOptions options) =>
        Numbers.Read(ref reader, most: 2) is [var x, var y]
            ? new Vector2(x, y)
            : throw new JsonException("A point is written as two numbers: [x, y].");
}

/// <summary>A curve as its points, [time, value], joined by straight lines.</summary>
public sealed class CurveText : ValueText<Curve>
{
    private static readonly PointText s_point = new();

    public override Curve Read(ref Utf8JsonReader reader, Type typeToConvert, JsonSerializerOptions options)
    {
        if (reader.TokenType != JsonTokenType.StartArray) throw new JsonException("A curve is written as its points: [[0, 1], [0.5, 2]].");
        var points = new List<(float, float)>();
        while (reader.Read() && reader.TokenType != JsonTokenType.EndArray)
        {
            var point = s_point.Read(ref reader, typeof(Vector2), options);
            points.Add((point.X, point.Y));
        }
        return Curve.Straight([.. points]);
    }
}

/// <summary>
/// A point of a smooth curve as [time, value], where the curve is level, as [time, value, slope], or with a corner as
/// [time, value, slope before, slope after].
/// </summary>
public sealed class KeyText : ValueText<CurveKey>
{
    public override CurveKey Read(ref Utf8JsonReader reader, Type typeToConvert, JsonSerializerOptions options) =>
        Numbers.Read(ref reader, most: 4) switch
        {
            [var time, var value] => new CurveKey(time, value),
            [var time, var value, var slope] => new CurveKey(time, value, slope, slope),
            [var time, var value, var before, var after] => new CurveKey(time, value, before, after),
            _ => throw new JsonException("A point of a curve is written as [x, y], [x, y, slope] or [x, y, slope before, slope after]."),
        };
}

file static class Numbers
{
    /// <summary>None when there is anything else than a list of numbers, or more of them.</summary>
    public static float[] Read(ref Utf8JsonReader reader, int most)
    {
        if (reader.TokenType != JsonTokenType.StartArray) return [];
        var numbers = new List<float>(most);
        while (reader.Read() && reader.TokenType == JsonTokenType.Number && numbers.Count < most) numbers.Add(reader.GetSingle());
        return reader.TokenType == JsonTokenType.EndArray ? [.. numbers] : [];
    }
}
