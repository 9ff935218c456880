// Where the lines of a text begin and end, and how large it can be. What is too long is wrapped where that is wanted, then made
// smaller, and only then cut.
using System.Numerics;

namespace Engine;

internal readonly record struct TextLine(int Start, int Length, float Width);

internal sealed class TextLayout
{
    // Smaller than this share it can't be read beside its neighbours.
    private const float k_smallest = 0.6f;
    private const float k_step = 0.95f, k_pitch = 1.14f;
    private const string k_cut = "…";

    private readonly List<TextLine> m_lines = [];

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
        BreakLines(font, room.X, wraps);
        while (!Fits(room) && Size > size * k_smallest)
        {
            Size = MathF.Max(Size * (wraps ? k_step : Shrinkage(room)), size * k_smallest);
            BreakLines(font, room.X, wraps);
        }
        IsCut = !Fits(room);
        if (IsCut) Cut(font, room);
        else if (m_lines.Count > 1 && wraps && room.X > 0 && !Text.Any(IsUnspaced)) Balance(font, room.X);
    }

    /// <summary>Makes all lines about as long as each other, so that no word stands alone on the last one.</summary>
    private void Balance(Font font, float room)
    {
        const float Step = 0.95f, Narrowest = 0.5f;
        int count = m_lines.Count;
        float width = room;
        do BreakLines(font, width *= Step, wraps: true);
        while (m_lines.Count == count && width > room * Narrowest);
        if (m_lines.Count != count) BreakLines(font, width / Step, wraps: true);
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
            if (wraps && room > 0) Wrap(font, start, end, room);
            else AddLine(font, start, end);
            start = end + 1;
        }
    }

    private void Wrap(Font font, int start, int end, float room)
    {
        while (start < end)
        {
            int next = FindBreak(font, start, end, room);
            AddLine(font, start, next);
            start = next;
            while (start < end && Text[start] == ' ') start++;
        }
    }

    private int FindBreak(Font font, int start, int end, float room)
    {
        const string Pauses = "、。，！？：；　";
        int best = start, early = start, pause = start, phrase = start;
        for (int next = start + 1; next <= end; next++)
        {
            if (next < end && !IsBreak(next)) continue;
            if (font.Measure(Text.AsSpan(start..next), Size) > room) break;
            best = next;
            if (next == end) return end;
            if (end - next > 2) early = next;
            if (Pauses.Contains(Text[next - 1])) pause = next;
            if (IsBetweenPhrases(next)) phrase = next;
        }
        if (pause > start + (best - start) / 3 && LinesFrom(pause) == 1) return pause;
        if (phrase > start + (best - start) / 2 && LinesFrom(phrase) == LinesFrom(best)) return phrase;
        // Without spaces a last line of one or two letters would often be half a word.
        if (best > start) return IsUnspaced(Text[best]) && early > start ? early : best;
        // Not even the first word fits: it counts as one line, which is made smaller.
        for (best = start + 1; best < end && !IsBreak(best);) best++;
        return best;

        float LinesFrom(int place) => MathF.Ceiling(font.Measure(Text.AsSpan(place..end), Size) / room);
    }

    // Between words; and between any two letters of Chinese and Japanese, which have no spaces. There no line may begin with what
    // belongs to the letter before it, nor end with an opening bracket.
    private bool IsBreak(int place)
    {
        const string Opening = "「『（《【“", Bound = "ぁぃぅぇぉっゃゅょァィゥェォッャュョー々";
        char before = Text[place - 1], after = Text[place];
        if (char.IsAsciiDigit(before) && IsUnit(place)) return false;
        if (after == ' ') return !IsDash(place + 1) && !IsLoneLetter(place - 1);
        bool isForeign = char.IsAsciiLetterOrDigit(after) && IsUnspaced(before);
        return (IsUnspaced(after) || Opening.Contains(after) || isForeign) && before != ' ' && !Opening.Contains(before) && !Bound.Contains(after);
    }

    // It stays with its number: "435 m", "20枚".
    private bool IsUnit(int place)
    {
        if (Text[place] != ' ') return IsUnspaced(Text[place]);
        var rest = Text.AsSpan(place + 1);
        return rest.Length > 0 && char.IsLetter(rest[0]) && (rest.Length == 1 || !char.IsLetter(rest[1]));
    }

    private bool IsDash(int place) => place < Text.Length && Text[place] is '–' or '—';

    // A short word such as "a", "w" or "и" stays with the next one. After a number it's a unit.
    private bool IsLoneLetter(int place) =>
        char.IsLetter(Text[place]) && (place == 0 || Text[place - 1] == ' ' && !(place > 1 && char.IsAsciiDigit(Text[place - 2])));

    // Most parts of a Japanese sentence begin with a Chinese letter or katakana after hiragana. を ends one, and stands in no word.
    private bool IsBetweenPhrases(int place)
    {
        const string Polite = "おご";         // belongs to the word after it
        char before = Text[place - 1], after = Text[place];
        return before == 'を' || IsHiragana(before) && !IsHiragana(after) && !Polite.Contains(before);
    }

    private static bool IsHiragana(char letter) => letter is >= '\u3040' and < '\u30a0';

    private static bool IsUnspaced(char letter) => letter is >= '\u3040' and < '\ua000' or >= '\uf900' and < '\ufb00';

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
        int length = line.Length;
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
}
