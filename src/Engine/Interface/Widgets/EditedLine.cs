using System.Globalization;

namespace Engine;

/// <summary>A line that is being written, with a caret, and all marked that lies between it and where the marking began.</summary>
internal sealed class EditedLine
{
    private int m_markedSince;

    public string Text { get; private set; } = "";

    /// <summary>In letters from the start of the text.</summary>
    public int Caret { get; private set; }

    public int MarkedFrom => Math.Min(Caret, m_markedSince);
    public int MarkedTo => Math.Max(Caret, m_markedSince);
    public string Marked => Text[MarkedFrom..MarkedTo];
    public bool HasMark => Caret != m_markedSince;

    public void Set(string text, int caret)
    {
        Text = text;
        GoTo(Math.Clamp(caret, 0, text.Length));
    }

    public void GoTo(int place, bool marks = false)
    {
        Caret = place;
        if (!marks) m_markedSince = place;
    }

    public void MarkAll()
    {
        m_markedSince = 0;
        Caret = Text.Length;
    }

    /// <summary>Takes the place of what is marked.</summary>
    public void Insert(string text) => Set(Text[..MarkedFrom] + text + Text[MarkedTo..], MarkedFrom + text.Length);

    /// <summary>What is marked, or else all from the caret to there.</summary>
    public void Delete(int place)
    {
        if (!HasMark) m_markedSince = place;
        Insert("");
    }

    public int Next(bool byWord) => Stops(byWord).FirstOrDefault(stop => stop > Caret, Text.Length);

    public int Previous(bool byWord) => Stops(byWord).LastOrDefault(stop => stop < Caret);

    /// <summary>Where the caret may stand: before each letter, which may take several chars, or before each word; and at the end.</summary>
    public IEnumerable<int> Stops(bool byWord = false)
    {
        bool isInWord = false;
        for (int place = 0; place < Text.Length; place += StringInfo.GetNextTextElementLength(Text, place))
        {
            bool wasInWord = isInWord;
            isInWord = char.IsLetterOrDigit(Text, place);
            if (!byWord || isInWord && !wasInWord) yield return place;
        }
        yield return Text.Length;
    }
}
