// Where the lines of a text begin and end, and how large it can be. What is too long is wrapped where that is wanted, then made
// smaller, and only then cut.
using System.Numerics;

namespace Engine;

internal readonly record struct TextLine(int Start, int Length, float Width);

internal sealed partial class TextLayout
{
    // Smaller than this share it can't be read beside its neighbours.
    private const float k_smallest = 0.6f;
    private const float k_step = 0.95f, k_pitch = 1.14f;
    private const float k_none = float.MaxValue;
    private const string k_cut = "…";

    private readonly List<TextLine> m_lines = [];
    private readonly List<float> m_ends = [];                       // of all letters, for size 1
    private readonly List<(float Cost, int Start)> m_ways = [];     // the best line that ends at each place, with all before it

    public string Text { get; private set; } = "";
    public float Size { get; private set; }
    public IReadOnlyList<TextLine> Lines => m_lines;

    /// <summary>Even at its smallest there was no room for all of it.</summary>
    public bool IsCut { get; private set; }

    /// <summary>From one line to the next. A single line needs no air.</summary>
    public float Pitch => m_lines.Count > 1 ? Size * k_pitch : Size;

    public Vector2 Extent
    {
        get
        {
            float width = 0;
            foreach (var line in m_lines) width = MathF.Max(width, line.Width);
            return new Vector2(width, m_lines.Count * Pitch);
        }
    }

    /// <param name="room">0 in a direction: as much as it takes.</param>
    public void Arrange(string text, Font font, float size, Vector2 room, bool wraps)
    {
        Text = text;
        Size = size;
        if (wraps) font.Measure(text, m_ends);
        BreakLines(font, room.X, wraps);
        while (!Fits(room) && Size > size * k_smallest)
        {
            Size = MathF.Max(Size * (wraps ? k_step : Shrinkage(room)), size * k_smallest);
            BreakLines(font, room.X, wraps);
        }
        IsCut = !Fits(room);
        if (IsCut) Cut(font, room);
    }

    private bool Fits(Vector2 room)
    {
        const float Tolerance = 0.05f;
        var extent = Extent;
        return (room.X <= 0 || extent.X <= room.X + Tolerance) && (room.Y <= 0 || extent.Y <= room.Y + Tolerance || m_lines.Count <= 1);
    }

    private float Shrinkage(Vector2 room)
    {
        var extent = Extent;
        float share = room.X > 0 ? room.X / extent.X : 1;
        return room.Y > 0 && m_lines.Count > 1 ? MathF.Min(share, room.Y / extent.Y) : share;
    }

    private void BreakLines(Font font, float room, bool wraps)
    {
        m_lines.Clear();
        for (int start = 0; start <= Text.Length;)
        {
            int end = Text.IndexOf('\n', start);
            if (end < 0) end = Text.Length;
            if (wraps && room > 0 && end > start) Wrap(font, start, end, room);
            else AddLine(font, start, end);
            start = end + 1;
        }
    }

    /// <summary>Into as few lines as possible, all about as long as each other. They end where a reader would pause, if that can be.</summary>
    private void Wrap(Font font, int start, int end, float room)
    {
        m_ways.Clear();
        m_ways.Add((0, start));
        for (int place = start + 1; place <= end; place++)
            m_ways.Add(place == end || IsBreak(place) ? FindLineTo(place, start, end, room) : (k_none, start));
        int first = m_lines.Count;
        for (int place = end; place > start; place = m_ways[place - start].Start)
            AddLine(font, SkipBlanks(m_ways[place - start].Start, place), place);
        m_lines.Reverse(first, m_lines.Count - first);
    }

    private (float Cost, int Start) FindLineTo(int place, int start, int end, float room)
    {
        const float Line = 100, Tolerance = 0.05f;
        var best = (Cost: k_none, Start: start);
        for (int from = place - 1; from >= start; from--)
        {
            float before = m_ways[from - start].Cost;
            if (before == k_none) continue;
            float width = WidthOf(SkipBlanks(from, place), place), gap = 1 - width / room;
            bool isTooLong = width > room + Tolerance;
            // Not even one word fits: it counts as one line, which is made smaller.
            if (isTooLong && best.Cost != k_none) break;
            float cost = before + Line + gap * gap + (place < end ? HarmAt(place) : 0);
            if (cost < best.Cost) best = (cost, from);
            if (isTooLong) break;
        }
        return best;
    }

    private float WidthOf(int from, int to) => (m_ends[to - 1] - (from == 0 ? 0 : m_ends[from - 1])) * Size;

    private int SkipBlanks(int from, int end)
    {
        while (from < end && IsBlank(Text[from])) from++;
        return from;
    }

    private void AddLine(Font font, int start, int end) =>
        m_lines.Add(new TextLine(start, end - start, font.Measure(Text.AsSpan(start..end), Size)));

    private void Cut(Font font, Vector2 room)
    {
        int most = room.Y > 0 ? Math.Max((int)(room.Y / (Size * k_pitch)), 1) : m_lines.Count;
        bool hasMore = m_lines.Count > most;
        if (hasMore) m_lines.RemoveRange(most, m_lines.Count - most);
        for (int i = 0; i < m_lines.Count; i++)
            if (m_lines[i].Width > room.X && room.X > 0 || hasMore && i == m_lines.Count - 1) CutLine(font, i, room.X);
    }

    // The shortened line goes to the end of the text: the others still refer to their places.
    private void CutLine(Font font, int number, float room)
    {
        var line = m_lines[number];
        int length = room > 0 ? CountWithin(font, Text.AsSpan(line.Start, line.Length), room) : line.Length;
        string shown = k_cut;
        for (; length > 0; length--)
        {
            shown = string.Concat(Text.AsSpan(line.Start, length).TrimEnd(' '), k_cut);
            if (room <= 0 || font.Measure(shown, Size) <= room) break;
        }
        int start = Text.Length;
        Text += shown;
        m_lines[number] = new TextLine(start, shown.Length, font.Measure(shown, Size));
    }

    /// <summary>All letters that could stay, and one more. Trying each length of a very long line would take seconds.</summary>
    private int CountWithin(Font font, ReadOnlySpan<char> line, float room)
    {
        font.Measure(line, m_ends);
        int count = m_ends.FindIndex(end => end * Size > room);
        return count < 0 ? line.Length : Math.Min(count + 1, line.Length);
    }
}
