/*
 * Pairs a kind of value with a range, so that one object can both test a text and say in words
 * what is allowed. The range matters only for counts and numbers.
 */
using System.Globalization;

namespace BobbleRally.Backend;

/// <summary>What a figure may be. Games read it from a text, and take nothing else.</summary>
public readonly record struct FigureValues
{
    private const int k_most = 1_000_000;

    private enum Kind { Text, Switch, Count, Number }

    /// <summary>
    /// Text is the first kind, so a default instance also behaves as a text.
    /// </summary>
    private readonly Kind m_kind;

    private FigureValues(Kind kind, double least = 0, double most = k_most)
    {
        m_kind = kind;
        Least = least;
        Most = most;
    }

    public static FigureValues Text => new(Kind.Text);
    public static FigureValues Switch => new(Kind.Switch);

    public double Least { get; }
    public double Most { get; }

    public static FigureValues Count(int least, int most = k_most) => new(Kind.Count, least, most);

    public static FigureValues Number(double least, double most = k_most) => new(Kind.Number, least, most);

    /// <summary>
    /// Both bounds are included. A count such as "1.5" is refused, and "NaN" parses as a number but
    /// fails the comparisons. Parsing ignores the machine's culture, so the decimal sign is a point
    /// everywhere.
    /// </summary>
    public bool Have(string text) => m_kind switch
    {
        Kind.Text => text != "",
        Kind.Switch => bool.TryParse(text, out _),
        Kind.Count => int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out int count) && count >= Least && count <= Most,
        _ => double.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out double number) && number >= Least && number <= Most,
    };

    /// <summary>
    /// Bounds are rounded for display: a least of 1/3 appears as 0.3333, while Have compares with
    /// the full value.
    /// </summary>
    public override string ToString() => m_kind switch
    {
        Kind.Text => "a text",
        Kind.Switch => "true or false",
        Kind.Count => string.Create(CultureInfo.InvariantCulture, $"a whole number from {Least} to {Most}"),
        _ => string.Create(CultureInfo.InvariantCulture, $"a number from {Least:0.####} to {Most:0.####}"),
    };
}
