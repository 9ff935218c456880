/*
 * Looks up a field and brings it into the type that the caller wants. The typed getters hand their
 * default and a converter to Get, which takes a value of the right type as it is, converts others,
 * and falls back to the default. Most converters rely on NumberOf, where NaN stands for "not a
 * number". Nested objects are wrapped in further helpers, so a caller walks down a reply level by
 * level.
 */
using System.Globalization;

namespace BobbleRally;

/// <summary>
/// Reads the values of a reply by name. If a value is missing or invalid, the caller gets its default; invalid values are also
/// logged. Every number in a reply is a double.
/// </summary>
public sealed class ResponseHelper(IReadOnlyDictionary<string, object?>? data)
{
    /// <summary>
    /// Returns false if the value doesn't fit; Get then ignores what was converted.
    /// </summary>
    private delegate bool Conversion<T>(object value, out T converted);

    public IReadOnlyDictionary<string, object?>? Data { get; set; } = data;

    public bool ContainsKey(string key) => Data?.ContainsKey(key) == true;

    public int GetInt(string key, int def) => Get(key, def, "an int", TryToInt);

    public float GetFloat(string key, float def) => Get(key, def, "a float", TryToFloat);

    public string GetString(string key, string def) => Get(key, def, "a string", TryToText);

    public bool GetBool(string key, bool def) => Get(key, def, "a bool", TryToBool);

    public DateTimeOffset GetDateTime(string key, DateTimeOffset def) => Get(key, def, "a DateTime", TryToTime);

    /// <summary>Always a new list; empty if the reply has none.</summary>
    public List<T> GetList<T>(string key) where T : class =>
        [.. Get<IEnumerable<T>>(key, [], $"a List of type '{typeof(T).Name}'", (object _, out IEnumerable<T> items) => (items = []) == null)];

    /// <summary>A nested object, or null.</summary>
    public ResponseHelper? GetPart(string key) => Data?.GetValueOrDefault(key) is IReadOnlyDictionary<string, object?> part ? new(part) : null;

    /// <summary>The objects of a list.</summary>
    public List<ResponseHelper> GetParts(string key) =>
        [.. GetList<object>(key).OfType<IReadOnlyDictionary<string, object?>>().Select(static part => new ResponseHelper(part))];

    private T Get<T>(string key, T def, string kind, Conversion<T> tryTo)
    {
        // A field that is present but null counts as missing, so it gives the default without a
        // log entry, although ContainsKey is true for it.
        if (Data?.GetValueOrDefault(key) is not { } value) return def;
        if (value is T same) return same;
        if (tryTo(value, out var converted)) return converted;
        BraskCore.LogError($"'{key}' could not be converted into {kind}.");
        BraskCore.LogError($"It is {value} ({value.GetType().Name}).");
        return def;
    }

    private static bool TryToInt(object value, out int converted)
    {
        // Text must be a whole number, so "2.6" fails, while the number 2.6 is rounded to 3 and
        // 2.5 to the even 2.
        double number = value is string text
            ? int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out int parsed) ? parsed : double.NaN
            : Math.Round(NumberOf(value));
        converted = (int)number;
        // Fails for NaN, which equals nothing, and for numbers beyond the range of int: 3000000000
        // doesn't survive the cast.
        return converted == number;
    }

    private static bool TryToFloat(object value, out float converted)
    {
        if (value is not string text) converted = (float)NumberOf(value);
        else if (!float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out converted)) return false;
        // Rejects NaN from NumberOf, and also doubles too large for a float, which the cast turns
        // into infinity.
        return float.IsFinite(converted);
    }

    private static bool TryToText(object value, out string converted)
    {
        // Fifteen digits hide the rounding noise of doubles, and whole numbers get no decimal
        // point: 2.0 becomes "2", as LeaderboardRequest needs for "AV:2".
        converted = value is bool flag ? flag.ToString() : NumberOf(value).ToString("G15", CultureInfo.InvariantCulture);
        return !double.IsNaN(NumberOf(value));
    }

    private static bool TryToBool(object value, out bool converted)
    {
        // Text must be "true" or "false" in any case; "1" fails, though the number 1 is true.
        if (value is string text) return bool.TryParse(text, out converted);
        converted = NumberOf(value) != 0;
        return !double.IsNaN(NumberOf(value));
    }

    private static bool TryToTime(object value, out DateTimeOffset converted)
    {
        // Needed because TryParse doesn't run when the value isn't text. Text without an offset is
        // taken as UTC.
        converted = default;
        return value is string text
            && DateTimeOffset.TryParse(text, CultureInfo.InvariantCulture, DateTimeStyles.AssumeUniversal, out converted);
    }

    /// <summary>
    /// Text gives NaN even if it holds digits, so the converters that accept text parse it
    /// themselves first.
    /// </summary>
    private static double NumberOf(object value) => value switch
    {
        double number => number,
        float number => number,
        int number => number,
        long number => number,
        bool flag => flag ? 1 : 0,
        _ => double.NaN,
    };
}
