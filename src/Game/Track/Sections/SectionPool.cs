using Engine;

namespace BobbleRally;

/// <summary>
/// All sections of one kind, and the pieces that stand on them. There is a piece for each section, or only three, which then move along with the
/// player: one behind, one at the player, and one ahead.
/// </summary>
internal sealed class SectionPool(SectionKind kind)
{
    private const int k_streamed = 3;

    private ITrackPiece[] m_pieces = [];
    private int m_current = -1;                 // the index of the section with the middle piece; -1 when the pieces have to be laid anew

    public SectionKind Kind => kind;

    /// <summary>In the order of the track.</summary>
    public List<LevelSection> Sections { get; } = [];

    private bool IsStreamed => m_pieces.Length < Sections.Count;

    public void Collect(List<LevelSection> sections)
    {
        Sections.Clear();
        foreach (var section in sections)
            if (kind.Holds(section)) Sections.Add(section);
    }

    public void Build(Track track, Template template)
    {
        m_pieces = new ITrackPiece[track.m_preBuildTrack ? Sections.Count : Math.Min(Sections.Count, k_streamed)];
        for (int i = 0; i < m_pieces.Length; i++) m_pieces[i] = kind.Build(track, template);
        m_current = -1;
        if (IsStreamed) return;
        for (int i = 0; i < m_pieces.Length; i++) m_pieces[i].Lay(Sections[i]);
    }

    public void Forget() => m_pieces = [];

    /// <summary>Resets everything that can move or break, for a new run.</summary>
    public void Restart()
    {
        if (kind.IsStill) return;
        m_current = -1;
        if (IsStreamed) return;
        for (int i = 0; i < m_pieces.Length; i++) m_pieces[i].Lay(Sections[i]);
    }

    public void UpdateLevelSection(float playerX)
    {
        if (m_pieces.Length == 0 || !IsStreamed) return;
        int current = Math.Clamp(Track.GetCurrentSection(playerX, Sections), 1, Sections.Count - 2);
        if (current == m_current) return;
        if (m_current >= 0 && current == m_current + 1) Carry(from: 0, to: k_streamed - 1, Sections[current + 1]);
        else if (m_current >= 0 && current == m_current - 1) Carry(from: k_streamed - 1, to: 0, Sections[current - 1]);
        else
            for (int i = 0; i < k_streamed; i++) m_pieces[i].Lay(Sections[current - 1 + i]);
        m_current = current;
    }

    private void Carry(int from, int to, LevelSection section)
    {
        var piece = m_pieces[from];
        for (int i = from; i != to; i += Math.Sign(to - from)) m_pieces[i] = m_pieces[i + Math.Sign(to - from)];
        m_pieces[to] = piece;
        piece.Lay(section);
    }
}
