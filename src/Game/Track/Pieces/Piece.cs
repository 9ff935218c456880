using System.Globalization;

namespace BobbleRally;

/// <summary>A piece as designers write it in a track: "bridge taut 14" is the kind "bridge taut" with one figure.</summary>
internal sealed class Piece
{
    private readonly string m_line;
    private readonly PieceKind? m_kind;
    private readonly float[] m_figures;
    private readonly bool m_isReadable;

    public Piece(string line)
    {
        m_line = line;
        string[] words = line.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        int names = words.TakeWhile(word => char.IsAsciiLetter(word[0])).Count();
        m_kind = PieceKinds.Find(string.Join(' ', words.Take(names)));
        m_figures = new float[words.Length - names];
        m_isReadable = true;
        for (int i = 0; i < m_figures.Length; i++)
            m_isReadable &= float.TryParse(words[names + i], NumberStyles.Float, CultureInfo.InvariantCulture, out m_figures[i])
                && float.IsFinite(m_figures[i]);
    }

    /// <summary>The sections of the piece; empty if its kind is unknown. Figures beyond their limits are replaced by the limit.</summary>
    public IEnumerable<SectionData> Lay()
    {
        if (m_kind == null || !m_isReadable) return [];
        float[] figures = new float[m_kind.Figures.Length];
        for (int i = 0; i < figures.Length; i++)
        {
            var figure = m_kind.Figures[i];
            figures[i] = Math.Clamp(i < m_figures.Length ? m_figures[i] : figure.Usual(figures), figure.Least, figure.Most);
        }
        return m_kind.Lay(figures);
    }

    public IEnumerable<string> Mistakes()
    {
        if (m_kind == null) yield return $"there is no such piece. Take one of {string.Join(", ", PieceKinds.All.Select(kind => kind.Name))}.";
        else if (!m_isReadable) yield return $"after its name there are only numbers: {m_kind}.";
        else if (m_figures.Length > m_kind.Figures.Length) yield return $"it has {m_figures.Length} figures and takes {m_kind.Figures.Length}: {m_kind}.";
        else
            foreach (var (figure, value) in m_kind.Figures.Zip(m_figures))
                if (value < figure.Least || value > figure.Most)
                    yield return $"its {figure.Name} is {value:0.##}. Take {figure.Least:0.##} to {figure.Most:0.##}.";
    }

    public override string ToString() => m_line;
}
