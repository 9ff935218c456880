using System.Globalization;

namespace BobbleRally;

/// <summary>Plural forms: lets a text say "1 coin" and "2 coins": "{0} {0:coin|coins}".</summary>
internal sealed class CountedWords(CultureInfo culture) : IFormatProvider, ICustomFormatter
{
    public object? GetFormat(Type? formatType) => formatType == typeof(ICustomFormatter) ? this : culture.GetFormat(formatType);

    public string Format(string? format, object? arg, IFormatProvider? formatProvider)
    {
        if (format?.Split('|') is [var one, var many]) return arg?.ToString() == "1" ? one : many;
        return arg is IFormattable value ? value.ToString(format, culture) : arg?.ToString() ?? "";
    }
}
