using System.Globalization;

namespace BobbleRally.Studio;

/// <summary>Levels of a vehicle's engine, tyres, suspension and tilt, as in "7131" or "20.1.1.1".</summary>
internal static class Parts
{
    /// <summary>Only supercharged vehicles get beyond it.</summary>
    public const int k_most = 7;

    /// <summary>All four at the same level.</summary>
    public static int[] All(int level) => [level, level, level, level];

    /// <summary>As a race of the day lends them: no vehicle gets better ones than it can bear.</summary>
    public static int[] Lend(int[] levels) => [.. levels.Select(level => Math.Min(level, k_most))];

    public static int[] Read(string text) =>
        text.Contains('.', StringComparison.Ordinal) ? [.. text.Split('.').Select(level => int.Parse(level, CultureInfo.InvariantCulture))]
            : [.. text.Select(digit => digit - '0')];

    public static string Write(int[] levels) => string.Join(Array.Exists(levels, level => level > 9) ? "." : "", levels);
}
