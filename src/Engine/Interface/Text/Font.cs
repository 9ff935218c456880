using System.Numerics;
using System.Runtime.InteropServices;
using System.Text;

namespace Engine;

/// <summary>
/// A typeface from the content folder. Letters that it lacks come from its fallback, so any name a player has can be shown;
/// nothing is prepared for letters that don't appear, and no fallback is read before one of its letters does.
/// </summary>
public sealed class Font
{
    private readonly Dictionary<int, Glyph> m_glyphs = [];
    private readonly Dictionary<(int, int), float> m_kerning = [];
    private readonly Kerning m_pairs;
    private readonly int m_blank;

    private Font(FontFile file)
    {
        Tables = new FontTables(file);
        m_pairs = new Kerning(Tables);
        m_blank = Tables.GlyphOf(' ');
    }

    public Lazy<Font?>? Fallback { get; set; }

    internal FontTables Tables { get; }

    /// <summary>From the top of a line to the line on which letters stand, for size 1.</summary>
    internal float Baseline => Tables.Ascent / Height;

    // A size is the height from the highest to the lowest letter, as designers see it on the screen.
    private float Height => Tables.Ascent - Tables.Descent;

    public static Font Read(string path) => new(new FontFile(path));

    /// <summary>By itself, without its fallback.</summary>
    public bool Has(Rune letter) => Tables.GlyphOf(letter.Value) != 0;

    /// <summary>The text as it is shown: words in letters that no typeface here has as they are read in Latin ones.</summary>
    public string Spell(string text) => ForeignLetters.Spell(text, this);

    /// <summary>The length of a line at this size.</summary>
    public float Measure(ReadOnlySpan<char> text, float size)
    {
        float width = 0;
        Glyph? before = null;
        foreach (var letter in text.EnumerateRunes())
        {
            var glyph = Find(letter.Value);
            width += Kern(before, glyph) + glyph.Advance;
            before = glyph;
        }
        return width * size;
    }

    /// <summary>Where each letter of a line ends, for size 1.</summary>
    internal void Measure(ReadOnlySpan<char> text, List<float> ends)
    {
        ends.Clear();
        float width = 0;
        Glyph? before = null;
        foreach (var letter in text.EnumerateRunes())
        {
            var glyph = Find(letter.Value);
            width += Kern(before, glyph) + glyph.Advance;
            for (int i = 0; i < letter.Utf16SequenceLength; i++) ends.Add(width);
            before = glyph;
        }
    }

    internal Glyph Find(int letter)
    {
        ref var glyph = ref CollectionsMarshal.GetValueRefOrAddDefault(m_glyphs, letter, out _);
        return glyph ??= Make(letter);
    }

    /// <summary>What to add between two letters, for size 1.</summary>
    internal float Kern(Glyph? before, Glyph glyph)
    {
        if (before == null || before.Font != glyph.Font) return 0;
        if (before.Font != this) return before.Font.Kern(before, glyph) * before.Font.Height * before.Scale;
        if (before.Number == m_blank || glyph.Number == m_blank) return 0;      // some typefaces let words run together before a V
        ref float kerning = ref CollectionsMarshal.GetValueRefOrAddDefault(m_kerning, (before.Number, glyph.Number), out bool isKnown);
        if (!isKnown) kerning = m_pairs.Between(before.Number, glyph.Number) / Height;
        return kerning;
    }

    private Glyph Make(int letter)
    {
        int number = Tables.GlyphOf(letter);
        var font = this;
        while (number == 0 && font.Fallback?.Value is { } other)
        {
            font = other;
            number = font.Tables.GlyphOf(letter);
        }
        if (number == 0) font = this;
        // Dates and numbers hold blanks that few typefaces know.
        if (number == 0 && letter != ' ' && Rune.IsWhiteSpace(new Rune(letter))) return Make(' ');
        // Typefaces agree on the em, not on the height of their tallest letter.
        float scale = (float)Tables.UnitsPerEm / font.Tables.UnitsPerEm / Height;
        return new Glyph(font, number, font.Tables.Advance(number) * scale, scale);
    }
}

/// <summary>A letter's shape. Width and scale are for size 1 of the font that was asked.</summary>
internal sealed class Glyph(Font font, int number, float advance, float scale)
{
    private List<GlyphCurve>? m_outline;

    public Font Font { get; } = font;
    public int Number { get; } = number;
    public float Advance { get; } = advance;
    public float Scale { get; } = scale;

    /// <summary>For size 1, with y down and the pen at 0, 0.</summary>
    public List<GlyphCurve> Outline => m_outline ??= ReadOutline();

    /// <summary>The rectangle around the outline.</summary>
    public (Vector2 Min, Vector2 Max) Bounds { get; private set; }

    private List<GlyphCurve> ReadOutline()
    {
        var curves = new List<GlyphCurve>();
        Font.Tables.GetOutline(Number, curves);
        var flip = new Vector2(Scale, -Scale);
        for (int i = 0; i < curves.Count; i++)
            curves[i] = new GlyphCurve(curves[i].Start * flip, curves[i].Bend * flip, curves[i].End * flip);
        if (curves.Count > 0) Bounds = (curves[0].Start, curves[0].Start);
        foreach (var curve in curves)
            Bounds = (Vector2.Min(Vector2.Min(Bounds.Min, curve.Bend), curve.End), Vector2.Max(Vector2.Max(Bounds.Max, curve.Bend), curve.End));
        return curves;
    }
}
