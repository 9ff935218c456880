// The few tables of a TrueType file that texts need: which glyph a letter has, how wide it is and how its outline runs. Read
// here, so that a game without a window measures its texts exactly as one with a window does.
using System.Numerics;

namespace Engine;

internal sealed class FontTables
{
    private readonly FontFile m_file;
    /// <summary>
    /// Keyed by four-letter tag; positions count from the start of the file.
    /// </summary>
    private readonly Dictionary<string, int> m_tables = [];
    /// <summary>
    /// In turn: how many glyphs have a width of their own, how many there are, and where the chosen
    /// letter table begins.
    /// </summary>
    private readonly int m_wideGlyphs, m_glyphs, m_letters;
    private readonly bool m_hasLongOffsets;

    public FontTables(FontFile file)
    {
        m_file = file;
        // The directory must come first, since Table looks names up in it. Its 16-byte records
        // start at byte 12, with the table's position at +8.
        for (int i = 0, count = U16(4), at = 12; i < count; i++, at += 16)
            m_tables[$"{(char)file[at]}{(char)file[at + 1]}{(char)file[at + 2]}{(char)file[at + 3]}"] = (int)U32(at + 8);
        int head = Table("head"), across = Table("hhea");
        UnitsPerEm = U16(head + 18);
        m_hasLongOffsets = U16(head + 50) != 0;
        Ascent = I16(across + 4);
        Descent = I16(across + 6);
        m_wideGlyphs = U16(across + 34);
        m_glyphs = U16(Table("maxp") + 4);
        m_letters = FindLetters();
        // Looked up just for its exception: a font without TrueType outlines fails here, not when
        // a letter is drawn.
        Table("glyf");
        // Last, because from now on a failed read yields zeros instead of an exception, and zeros
        // would spoil the positions gathered above.
        file.IsKnown = true;
    }

    public int UnitsPerEm { get; }
    public int Ascent { get; }

    /// <summary>Below 0: it counts up from the base line.</summary>
    public int Descent { get; }

    /// <summary>0 when the font lacks the letter.</summary>
    public int GlyphOf(int letter) => U16(m_letters) == 12 ? GlyphInGroups(letter) : GlyphInSegments(letter);

    /// <summary>
    /// Entries of four bytes begin with the width. Glyphs past the last entry share its width: with
    /// 3 entries, glyph 10 reads entry 2, at byte 8.
    /// </summary>
    public int Advance(int glyph) => U16(Table("hmtx") + Math.Min(glyph, m_wideGlyphs - 1) * 4);

    /// <summary>Where a table begins, or 0: a font may come without it.</summary>
    public int Find(string table) => m_tables.GetValueOrDefault(table);

    public int U16(int at) => m_file[at] << 8 | m_file[at + 1];
    public int I16(int at) => (short)U16(at);

    /// <summary>Adds the closed curves of a glyph: quadratic ones, with every point between two corners made explicit.</summary>
    public void GetOutline(int glyph, List<GlyphCurve> curves) => GetOutline(glyph, Matrix3x2.Identity, curves, depth: 0);

    /// <summary>
    /// A long, so that values from 0x80000000 up don't turn negative in comparisons.
    /// </summary>
    private long U32(int at) => (long)U16(at) << 16 | (uint)U16(at + 2);

    private int Table(string name) =>
        m_tables.TryGetValue(name, out int at) ? at : throw new InvalidDataException($"The font has no table \"{name}\"; only TrueType outlines are read.");

    // The fullest Unicode table: format 12 has all letters, format 4 those up to 65535.
    private int FindLetters()
    {
        int map = Table("cmap"), best = 0;
        for (int i = 0, count = U16(map + 2); i < count; i++)
        {
            int at = map + (int)U32(map + 4 + i * 8 + 4), format = U16(at);
            if (format == 12 || format == 4 && best == 0) best = at;
        }
        return best != 0 ? best : throw new InvalidDataException("The font has no Unicode letters.");
    }

    private int GlyphInGroups(int letter)
    {
        // Groups are sorted and hold first letter, last letter and first glyph. In a group of 65
        // to 90 from glyph 36, letter 67 gives 36 + 67 - 65 = 38.
        int low = 0, high = (int)U32(m_letters + 12) - 1;
        while (low <= high)
        {
            int middle = (low + high) / 2, group = m_letters + 16 + middle * 12;
            if (letter < U32(group)) high = middle - 1;
            else if (letter > U32(group + 4)) low = middle + 1;
            else return (int)U32(group + 8) + letter - (int)U32(group);
        }
        return 0;
    }

    private int GlyphInSegments(int letter)
    {
        // Twice the number of segments, so it is the length in bytes of each parallel array, and i
        // is a byte offset into them.
        int size = U16(m_letters + 6), ends = m_letters + 14, starts = ends + size + 2;
        for (int i = 0; i < size; i += 2)
        {
            // Ends ascend, so the first one not below the letter marks the sole segment that can
            // hold it. Letters above 65535 pass them all.
            if (letter > U16(ends + i)) continue;
            int start = U16(starts + i), delta = U16(starts + size + i), offset = U16(starts + 2 * size + i);
            if (letter < start) return 0;
            // The sum wraps at 65536, which lets delta act as negative: 65 + 65507 = 65572, masked
            // to 36.
            if (offset == 0) return letter + delta & 0xffff;
            // The offset counts from its own place in the array, not from the table's start.
            int glyph = U16(starts + 2 * size + i + offset + (letter - start) * 2);
            return glyph == 0 ? 0 : glyph + delta & 0xffff;
        }
        return 0;
    }

    private void GetOutline(int glyph, Matrix3x2 place, List<GlyphCurve> curves, int depth)
    {
        const int Deepest = 6;
        // Parts can refer to one another in a circle; the depth limit ends that.
        if (glyph >= m_glyphs || depth > Deepest) return;
        int places = Table("loca"), glyphs = Table("glyf");
        // Short positions are stored halved: 150 means byte 300. The next glyph's start is this
        // one's end, so equal ones mean nothing to draw, as for a space.
        long start = m_hasLongOffsets ? U32(places + glyph * 4) : U16(places + glyph * 2) * 2;
        long end = m_hasLongOffsets ? U32(places + glyph * 4 + 4) : U16(places + glyph * 2 + 2) * 2;
        if (start == end) return;
        int at = glyphs + (int)start, contours = I16(at);
        if (contours >= 0) AddContours(at + 10, contours, place, curves);
        else AddParts(at + 10, place, curves, depth);
    }

    private void AddContours(int at, int contours, Matrix3x2 place, List<GlyphCurve> curves)
    {
        if (contours == 0) return;
        // Ends are the numbers of last points, so the final one gives the count: 3 and 7 make 8
        // points.
        int count = U16(at + (contours - 1) * 2) + 1;
        int ends = at;
        at += contours * 2;
        at += 2 + U16(at);
        // Flags, X steps and Y steps follow one another with varying lengths, so they must be read
        // in this order.
        byte[] flags = ReadFlags(ref at, count);
        var points = new Vector2[count];
        int value = 0;
        for (int i = 0; i < count; i++) points[i].X = value += ReadStep(ref at, flags[i], shortBit: 2, sameBit: 16);
        value = 0;
        for (int i = 0; i < count; i++) points[i].Y = value += ReadStep(ref at, flags[i], shortBit: 4, sameBit: 32);
        for (int i = 0; i < count; i++) points[i] = Vector2.Transform(points[i], place);
        for (int contour = 0, first = 0; contour < contours; contour++)
        {
            int next = U16(ends + contour * 2) + 1;
            GlyphCurve.AddContour(points.AsSpan(first..next), flags.AsSpan(first..next), curves);
            first = next;
        }
    }

    private byte[] ReadFlags(ref int at, int count)
    {
        const int Repeats = 8;
        byte[] flags = new byte[count];
        for (int i = 0; i < count;)
        {
            byte flag = m_file[at++];
            // The byte after the flag counts further copies: 3 makes four flags.
            int times = (flag & Repeats) != 0 ? m_file[at++] + 1 : 1;
            while (times-- > 0 && i < count) flags[i++] = flag;
        }
        return flags;
    }

    private int ReadStep(ref int at, byte flags, int shortBit, int sameBit)
    {
        // This bit has two meanings: the plus sign of a one-byte step or, without shortBit, no
        // step and no bytes to read.
        bool isSame = (flags & sameBit) != 0;
        if ((flags & shortBit) != 0) return isSame ? m_file[at++] : -m_file[at++];
        if (isSame) return 0;
        at += 2;
        return I16(at - 2);
    }

    // An accented letter is a letter and an accent.
    private void AddParts(int at, Matrix3x2 place, List<GlyphCurve> curves, int depth)
    {
        const int HasWords = 1, HasOffsets = 2, HasScale = 8, HasMore = 32, HasTwoScales = 64, HasMatrix = 128;
        int flags;
        do
        {
            flags = U16(at);
            int glyph = U16(at + 2);
            at += 4;
            var part = Matrix3x2.Identity;
            bool isWide = (flags & HasWords) != 0;
            // Without HasOffsets the two fields are point numbers; they are skipped and the part
            // stays unshifted.
            if ((flags & HasOffsets) != 0)
                part.Translation = isWide ? new Vector2(I16(at), I16(at + 2)) : new Vector2((sbyte)m_file[at], (sbyte)m_file[at + 1]);
            at += isWide ? 4 : 2;
            if ((flags & HasScale) != 0)
            {
                part.M11 = Fraction(at);
                part.M22 = Fraction(at);
                at += 2;
            }
            else if ((flags & HasTwoScales) != 0)
            {
                part.M11 = Fraction(at);
                part.M22 = Fraction(at + 2);
                at += 4;
            }
            else if ((flags & HasMatrix) != 0)
            {
                part.M11 = Fraction(at);
                part.M12 = Fraction(at + 2);
                part.M21 = Fraction(at + 4);
                part.M22 = Fraction(at + 6);
                at += 8;
            }
            // The part's own matrix comes first; swapped, the outer scale would miss the part's
            // shift.
            GetOutline(glyph, part * place, curves, depth + 1);
        }
        while ((flags & HasMore) != 0);
    }

    /// <summary>
    /// 14 bits lie after the point: 8192 is 0.5, and the range is -2 to just under 2.
    /// </summary>
    private float Fraction(int at) => I16(at) / 16384f;
}
