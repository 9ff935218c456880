using System.Globalization;

namespace BobbleRally;

/// <summary>
/// How a language writes numbers, dates and capitals. The game knows that itself: .NET would ask a library that not every Linux has, takes
/// long to open, and answers differently from system to system.
/// </summary>
internal sealed class LanguageConventions : IFormatProvider
{
    private const string k_space = "\u00a0", k_narrowSpace = "\u202f";        // no line breaks there

    private readonly NumberFormatInfo m_numbers = (NumberFormatInfo)NumberFormatInfo.InvariantInfo.Clone();
    private readonly DateTimeFormatInfo m_times = (DateTimeFormatInfo)DateTimeFormatInfo.InvariantInfo.Clone();
    private readonly bool m_knowsTwoKindsOfI;

    /// <param name="culture">As "pt-BR" or "de". One that the game doesn't speak is written as English programs write their files.</param>
    public LanguageConventions(string culture)
    {
        string[] parts = culture.ToUpperInvariant().Split('-');
        (string, string, string, string)? own = parts[0] switch
        {
            "EN" when parts[^1] is "EN" or "US" => (",", ".", "M/d/yyyy", $"h:mm{k_narrowSpace}tt"),
            "EN" => (",", ".", "dd/MM/yyyy", "HH:mm"),
            "DE" => (".", ",", "dd.MM.yyyy", "HH:mm"),
            "ES" => (".", ",", "d/M/yyyy", "H:mm"),
            "FR" => (k_narrowSpace, ",", "dd/MM/yyyy", "HH:mm"),
            "IT" or "PT" => (".", ",", "dd/MM/yyyy", "HH:mm"),
            "JA" => (",", ".", "yyyy/MM/dd", "H:mm"),
            "KO" => (",", ".", "yyyy. M. d.", "tt h:mm"),
            "NL" => (".", ",", "dd-MM-yyyy", "HH:mm"),
            "PL" => (k_space, ",", "d.MM.yyyy", "HH:mm"),
            "RU" => (k_space, ",", "dd.MM.yyyy", "HH:mm"),
            "TR" => (".", ",", "d.MM.yyyy", "HH:mm"),
            "ZH" when parts[^1] == "TW" => (",", ".", "yyyy/M/d", "tth:mm"),
            "ZH" => (",", ".", "yyyy/M/d", "HH:mm"),
            _ => null,
        };
        IsKnown = own != null;
        (m_numbers.NumberGroupSeparator, m_numbers.NumberDecimalSeparator, m_times.ShortDatePattern, m_times.ShortTimePattern) =
            own ?? (",", ".", "MM/dd/yyyy", "HH:mm");
        if (parts[0] == "KO")
        {
            m_times.AMDesignator = "오전";
            m_times.PMDesignator = "오후";
        }
        if (parts[0] == "ZH")
        {
            m_times.AMDesignator = "上午";
            m_times.PMDesignator = "下午";
        }
        m_knowsTwoKindsOfI = parts[0] == "TR";
    }

    public bool IsKnown { get; }

    public object? GetFormat(Type? formatType) =>
        formatType == typeof(NumberFormatInfo) ? m_numbers : formatType == typeof(DateTimeFormatInfo) ? m_times : null;

    public string InCapitals(string text) =>
        (m_knowsTwoKindsOfI ? text.Replace('i', 'İ').Replace('ı', 'I') : text).ToUpperInvariant();
}

internal static class LanguageConventionsExtensions
{
    public static string ToUpper(this string text, LanguageConventions conventions) => conventions.InCapitals(text);
}
