using System.Text.RegularExpressions;

namespace BobbleRally;

/// <summary>Texts with gaps that have names: "Hi {name}{vip?}, and welcome{end?}!"</summary>
public static class BraskStringUtility
{
    private static readonly Regex s_gap = new(@"\{([^{}]+)\}"), s_marker = new(@"\{([A-Za-z]+)\?\}");

    /// <summary>Fills the gaps that have a replacement, and leaves the others.</summary>
    public static string NamedStringReplacement(string format, IReadOnlyDictionary<string, string> replacements) =>
        s_gap.Replace(format, gap => replacements.GetValueOrDefault(gap.Groups[1].Value, gap.Value));

    /// <summary>
    /// Fills gaps, and keeps or drops sections. A pair of markers with a question mark encloses one; it stays when the first of them names
    /// a replacement.
    /// </summary>
    [ForPhones] public static string NamedStringPredicatedReplacement(string format, IReadOnlyDictionary<string, string> replacements)
    {
        // Text and names of markers take turns: every second text lies between the markers of a pair.
        string[] parts = s_marker.Split(NamedStringReplacement(format, replacements));
        return string.Concat(parts.Where((_, i) => i % 4 == 0 || i % 4 == 2 && replacements.ContainsKey(parts[i - 1])));
    }
}
