namespace BobbleRally;

/// <summary>
/// Words that follow what they stand beside. "{0} {0:coin|coins}" is "1 coin" or "2 coins"; Russian and Polish have three forms.
/// In Korean "{0:은|는}" follows the sound at the end of a name or number.
/// </summary>
internal sealed class CountedWords(LanguageCode language, IFormatProvider conventions) : IFormatProvider, ICustomFormatter
{
    public object? GetFormat(Type? formatType) => formatType == typeof(ICustomFormatter) ? this : conventions.GetFormat(formatType);

    public string Format(string? format, object? arg, IFormatProvider? formatProvider)
    {
        if (format?.Split('|') is { Length: > 1 } words) return words[Math.Min(FormFor(arg?.ToString() ?? "", words), words.Length - 1)];
        return arg is IFormattable value ? value.ToString(format, conventions) : arg?.ToString() ?? "";
    }

    private int FormFor(string text, string[] words)
    {
        if (language == LanguageCode.KO) return EndsInConsonant(text, words[0] == "으로") ? 0 : 1;
        long count = CountIn(text);
        bool isFew = count % 10 is >= 2 and <= 4 && count % 100 is < 12 or > 14;
        return language switch
        {
            LanguageCode.RU => count % 10 == 1 && count % 100 != 11 ? 0 : isFew ? 1 : 2,
            LanguageCode.PL => count == 1 ? 0 : isFew ? 1 : 2,
            LanguageCode.FR => count <= 1 ? 0 : 1,
            _ => count == 1 ? 0 : 1,
        };
    }

    // It may have been written before, as "12,480". The last digits decide.
    private static long CountIn(string text)
    {
        const long Enough = 1_000_000_000;
        long count = 0;
        foreach (char letter in text)
            if (char.IsAsciiDigit(letter)) count = count % Enough * 10 + letter - '0';
        return count;
    }

    // Every Korean letter has a place in a grid of 28 endings; the first has no consonant, the ninth is an L. Others as they are read,
    // and what is in brackets isn't read.
    private static bool EndsInConsonant(string text, bool takesLAsVowel)
    {
        const int Endings = 28, L = 8;
        if (text.EndsWith(')') && text.LastIndexOf('(') is > 0 and var bracket) text = text[..bracket];
        char last = text.LastOrDefault(char.IsLetterOrDigit);
        if (last is >= '가' and <= '힣') return (last - '가') % Endings is var ending && ending != 0 && !(takesLAsVowel && ending == L);
        return takesLAsVowel ? "036mnMN".Contains(last) : "013678lmnLMN".Contains(last);
    }
}
