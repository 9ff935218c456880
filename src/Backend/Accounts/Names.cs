using System.Globalization;
using System.Security.Cryptography;
using System.Text;
using BobbleRally.Backend.Storage;

namespace BobbleRally.Backend.Accounts;

/// <summary>What players are called. Each name is there once, and can be shown, sorted and saved by any game without harm.</summary>
internal static class Names
{
    private const int k_longest = 24;

    // These count as letters, but are invisible.
    private static readonly int[] s_blanks = [0x115f, 0x1160, 0x3164, 0xffa0];

    public static string Free(Session session, string? wanted)
    {
        string name = Clean(wanted ?? "");
        if (name.Length == 0) name = "Player";
        string free = name;
        while (session.Any($"SELECT 1 FROM players WHERE name = {free}"))
            free = $"{name} {RandomNumberGenerator.GetInt32(10_000_000).ToString(CultureInfo.InvariantCulture)}";
        return free;
    }

    // Games save names as keys and values, between "=" and line breaks, and put them into texts with markup.
    public static string Clean(string wanted)
    {
        var name = new StringBuilder();
        foreach (var rune in string.Concat(wanted.EnumerateRunes().Where(IsAllowed)).Normalize(NormalizationForm.FormC).EnumerateRunes())
        {
            if (name.Length + rune.Utf16SequenceLength > k_longest) break;
            name.Append(rune.ToString());
        }
        return name.ToString().Trim();
    }

    private static bool IsAllowed(Rune rune) => (Rune.IsLetterOrDigit(rune) && !s_blanks.Contains(rune.Value)) || rune.Value is ' ' or '-' or '_' or '.' or '\''
        || Rune.GetUnicodeCategory(rune) is UnicodeCategory.NonSpacingMark or UnicodeCategory.SpacingCombiningMark;
}
