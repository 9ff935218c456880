/*
 * Turns stored Unix milliseconds into UTC text and parses the times that games send back into
 * milliseconds.
 */
using System.Globalization;

namespace BobbleRally.Backend.Events;

/// <summary>Moments as players read and send them: "2026-05-01T08:30:00.000Z".</summary>
internal static class Times
{
    public static string ToText(long milliseconds) =>
        DateTimeOffset.FromUnixTimeMilliseconds(milliseconds).ToString("yyyy-MM-dd'T'HH:mm:ss.fff'Z'", CultureInfo.InvariantCulture);

    /// <summary>
    /// Text without an offset counts as UTC; with one, "10:30+02:00" gives the same moment as
    /// "08:30Z".
    /// </summary>
    public static long Time(this Arguments arguments, string name) =>
        DateTimeOffset.TryParse(arguments.Text(name), CultureInfo.InvariantCulture, DateTimeStyles.AssumeUniversal, out var time)
            ? time.ToUnixTimeMilliseconds()
            : throw new Refusal($"\"{name}\" has to be a time.");
}
