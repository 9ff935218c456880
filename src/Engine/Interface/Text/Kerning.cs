/*
 * Tells how far two neighbouring glyphs should move together or apart, from the font's GPOS table.
 * The constructor walks from the kern features to their lookups and stores where the pair tables
 * begin. Between then searches these in stored order, reading the numbers through FontTables at
 * each call. Without GPOS the list stays empty and the answer is 0.
 */
namespace Engine;

/// <summary>Pairs of letters that want to stand closer, or further apart, than others: "AV", "To".</summary>
internal sealed class Kerning
{
    private const int k_pairs = 2;

    private readonly FontTables m_font;
    private readonly List<int> m_tables = [];

    public Kerning(FontTables font)
    {
        m_font = font;
        int table = font.Find("GPOS");
        if (table == 0) return;
        int features = table + font.U16(table + 6), lookups = table + font.U16(table + 8);
        // Several features can name the same lookup; the set keeps it once, and in ascending
        // order, which is the order Between tries them in.
        var used = new SortedSet<int>();
        for (int i = 0, count = font.U16(features); i < count; i++)
        {
            int entry = features + 2 + i * 6;
            // The four-letter tag is compared as two 16-bit numbers.
            if (font.U16(entry) != ('k' << 8 | 'e') || font.U16(entry + 2) != ('r' << 8 | 'n')) continue;
            int feature = features + font.U16(entry + 4);
            for (int k = 0, each = font.U16(feature + 2); k < each; k++) used.Add(font.U16(feature + 4 + k * 2));
        }
        foreach (int number in used) AddLookup(lookups + font.U16(lookups + 2 + number * 2));
    }

    /// <summary>In the font's units, to add to the first glyph's width.</summary>
    public int Between(int first, int second)
    {
        foreach (int table in m_tables)
        {
            int place = Coverage(table + m_font.U16(table + 2), first);
            if (place < 0) continue;
            // A missing pair is null and lets the next table answer. A class table answers for any
            // first glyph it covers, even with 0, and so ends the search.
            if ((m_font.U16(table) == 1 ? InPairs(table, place, second) : InClasses(table, first, second)) is { } found) return found;
        }
        return 0;
    }

    private void AddLookup(int lookup)
    {
        if (m_font.U16(lookup) != k_pairs) return;
        for (int i = 0, count = m_font.U16(lookup + 4); i < count; i++) m_tables.Add(lookup + m_font.U16(lookup + 6 + i * 2));
    }

    private int? InPairs(int table, int place, int second)
    {
        // An entry is the second glyph and two values, either of which may be empty: formats 4 and
        // 0 give 2 + 2 + 0 = 4 bytes.
        int size = 2 + ValueSize(table + 4) + ValueSize(table + 6), pairs = table + m_font.U16(table + 10 + place * 2);
        int low = 0, high = m_font.U16(pairs) - 1;
        while (low <= high)
        {
            int middle = (low + high) / 2, entry = pairs + 2 + middle * size, glyph = m_font.U16(entry);
            if (glyph == second) return Advance(table, entry + 2);
            if (glyph < second) low = middle + 1;
            else high = middle - 1;
        }
        return null;
    }

    private int InClasses(int table, int first, int second)
    {
        int size = ValueSize(table + 4) + ValueSize(table + 6), columns = m_font.U16(table + 14);
        int row = ClassOf(table + m_font.U16(table + 8), first), column = ClassOf(table + m_font.U16(table + 10), second);
        // Rows lie one after another: row 2, column 3 of 5 columns with size 2 is at 16 + 13 * 2 =
        // 42.
        return Advance(table, table + 16 + (row * columns + column) * size);
    }

    // A value has as many fields as its format has bits; the third is the width.
    private int ValueSize(int format) => int.PopCount(m_font.U16(format)) * 2;

    private int Advance(int table, int value)
    {
        const int Width = 4;
        int format = m_font.U16(table + 4);
        // The two lower format bits stand for fields before the width: format 5 has one of them,
        // so the width is 2 bytes on.
        return (format & Width) != 0 ? m_font.I16(value + int.PopCount(format & (Width - 1)) * 2) : 0;
    }

    /// <summary>The glyph's number among those that a table speaks of, or -1.</summary>
    private int Coverage(int at, int glyph)
    {
        // A list gives the glyph's index. Ranges hold first glyph, last glyph and the first one's
        // number: 10 to 20 from 5 makes glyph 12 number 7.
        bool isList = m_font.U16(at) == 1;
        int size = isList ? 2 : 6, low = 0, high = m_font.U16(at + 2) - 1;
        while (low <= high)
        {
            int middle = (low + high) / 2, entry = at + 4 + middle * size;
            if (glyph < m_font.U16(entry)) high = middle - 1;
            else if (glyph > m_font.U16(isList ? entry : entry + 2)) low = middle + 1;
            else return isList ? middle : m_font.U16(entry + 4) + glyph - m_font.U16(entry);
        }
        return -1;
    }

    private int ClassOf(int at, int glyph)
    {
        // Format 1 lists classes for consecutive glyphs from a first one on; otherwise there are
        // sorted ranges. A glyph in none is class 0, which has a row and column too.
        if (m_font.U16(at) == 1)
        {
            int place = glyph - m_font.U16(at + 2);
            return place >= 0 && place < m_font.U16(at + 4) ? m_font.U16(at + 6 + place * 2) : 0;
        }
        int low = 0, high = m_font.U16(at + 2) - 1;
        while (low <= high)
        {
            int middle = (low + high) / 2, entry = at + 4 + middle * 6;
            if (glyph < m_font.U16(entry)) high = middle - 1;
            else if (glyph > m_font.U16(entry + 2)) low = middle + 1;
            else return m_font.U16(entry + 4);
        }
        return 0;
    }
}
