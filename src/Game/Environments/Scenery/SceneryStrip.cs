using Engine;

namespace BobbleRally;

/// <summary>A strip of scenery along the track, cut into pieces. Only the visible ones exist.</summary>
public abstract class SceneryStrip(float far, float pieceWidth)
{
    private readonly Dictionary<int, SceneObject> m_pieces = [];
    private readonly Stack<SceneObject> m_spare = new();
    private readonly List<int> m_passed = [];
    private (int First, int Last) m_laid;

    /// <summary>The greatest distance behind the middle of the track.</summary>
    public float Far { get; } = far;

    /// <summary>How far things on a piece may reach beyond its ends.</summary>
    protected virtual float Margin => 0;

    public void Cover(float from, float to)
    {
        int first = (int)MathF.Floor((from - Margin) / pieceWidth), last = (int)MathF.Floor((to + Margin) / pieceWidth);
        if (m_pieces.Count == 0)
        {
            // One more on either side, so that no new piece has to be created later.
            first--;
            last++;
        }
        else if (m_laid == (first, last)) return;
        m_laid = (first, last);
        TakeUp(first, last);
        for (int piece = first; piece <= last; piece++)
            if (!m_pieces.ContainsKey(piece)) m_pieces[piece] = Lay(piece * pieceWidth);
    }

    public void Clear()
    {
        foreach (var piece in m_pieces.Values) piece.Destroy();
        foreach (var piece in m_spare) piece.Destroy();
        m_pieces.Clear();
        m_spare.Clear();
    }

    /// <summary>Lets all pieces be filled anew as soon as they are seen.</summary>
    public void TakeUp() => TakeUp(int.MaxValue, int.MinValue);

    protected abstract SceneObject Make();

    /// <summary>Fills a piece that begins at x = left. The piece may have been used elsewhere before.</summary>
    protected abstract void Fill(SceneObject piece, float left);

    private SceneObject Lay(float left)
    {
        if (!m_spare.TryPop(out var piece)) piece = Make();
        piece.SetActive(true);
        Fill(piece, left);
        return piece;
    }

    private void TakeUp(int first, int last)
    {
        m_passed.Clear();
        foreach (int piece in m_pieces.Keys)
            if (piece < first || piece > last) m_passed.Add(piece);
        foreach (int piece in m_passed)
        {
            m_pieces[piece].SetActive(false);
            m_spare.Push(m_pieces[piece]);
            m_pieces.Remove(piece);
        }
    }
}
