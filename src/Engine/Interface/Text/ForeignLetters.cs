using System.Globalization;
using System.Text;
using AnyAscii;

namespace Engine;

/// <summary>
/// Players have names in scripts that no typeface here can write. Such words are shown as they are read in Latin letters: "สมชาย" is "Smchay".
/// Emoji are left out: ":rocket:" is only for those who are called nothing else.
/// </summary>
internal static class ForeignLetters
{
    /// <summary>The text itself if the font can write all of it.</summary>
    public static string Spell(string text, Font font)
    {
        if (Ascii.IsValid(text) || !HasForeign(text, font)) return text;
        text = LeaveOutEmoji(text, font);
        var spelled = new StringBuilder();
        int start = 0;
        bool isInWord = false;
        for (int next = 0; next < text.Length; next += Length(text, next))
        {
            bool isLetter = IsLetter(text, next);
            if (next > 0 && !(isLetter && isInWord)) Flush(next);
            isInWord = isLetter;
        }
        Flush(text.Length);
        return spelled.ToString();

        void Flush(int end)
        {
            var word = text.AsSpan(start..end);
            if (HasForeign(word, font)) SpellWord(word, spelled);
            else spelled.Append(word);
            start = end;
        }
    }

    private static string LeaveOutEmoji(string text, Font font)
    {
        var letters = text.EnumerateRunes();
        if (!letters.Any(Rune.IsLetterOrDigit) || !letters.Any(IsEmoji)) return text;
        string rest = string.Concat(letters.Where(letter => !IsEmoji(letter)));
        return string.Join(' ', rest.Split(' ', StringSplitOptions.RemoveEmptyEntries));

        bool IsEmoji(Rune letter) =>
            Rune.GetUnicodeCategory(letter) is UnicodeCategory.OtherSymbol or UnicodeCategory.ModifierSymbol && IsForeign(letter, font);
    }

    private static void SpellWord(ReadOnlySpan<char> word, StringBuilder spelled)
    {
        int start = spelled.Length;
        foreach (var letter in word.EnumerateRunes()) spelled.Append(Read(letter));
        // What nobody can read can still be told from others.
        if (spelled.Length == start)
        {
            foreach (var letter in word.EnumerateRunes())
                if (!IsMark(letter)) spelled.Append(CultureInfo.InvariantCulture, $"{letter.Value:X}");
        }
        // Most of these scripts have no capitals, and names begin with one.
        if (spelled.Length > start) spelled[start] = char.ToUpperInvariant(spelled[start]);
    }

    // The table takes some letters for mere signs: Alef and Ayin, in Arabic and Hebrew, and the O of Lao. But many names begin with them.
    private static string Read(Rune letter) => letter.Value switch
    {
        0x627 or 0x623 or 0x625 or 0x671 or 0x639 or 0x5d0 or 0x5e2 => "a",
        0xead => "o",
        _ => Encoding.ASCII.GetString(letter.Transliterate()),
    };

    private static bool IsMark(Rune letter) => Rune.GetUnicodeCategory(letter) is UnicodeCategory.Format or UnicodeCategory.NonSpacingMark;

    private static bool HasForeign(ReadOnlySpan<char> text, Font font)
    {
        foreach (var letter in text.EnumerateRunes())
            if (IsForeign(letter, font)) return true;
        return false;
    }

    private static bool IsForeign(Rune letter, Font font) => !letter.IsAscii && (IsFromRightToLeft(letter) || font.Find(letter.Value).Number == 0);

    // Lines only run from left to right. Some typefaces have Hebrew letters, but the word would stand there backwards.
    private static bool IsFromRightToLeft(Rune letter) => letter.Value is >= 0x590 and < 0x900 or >= 0xfb1d and < 0xfe00 or >= 0xfe70 and < 0xff00;

    private static bool IsLetter(string text, int place) => CharUnicodeInfo.GetUnicodeCategory(text, place) is <= UnicodeCategory.EnclosingMark;

    private static int Length(string text, int place) => char.IsSurrogatePair(text, place) ? 2 : 1;
}
