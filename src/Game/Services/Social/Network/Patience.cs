using System.Collections;
using Engine;

namespace BobbleRally;

/// <summary>For an answer from outside that may never come: after a while there is another in its place. Only the first counts.</summary>
internal sealed class Patience<T>(Action<T> answered)
{
    private bool m_isOver;

    public void Answer(T answer)
    {
        if (m_isOver) return;
        m_isOver = true;
        answered(answer);
    }

    /// <summary>A routine.</summary>
    public IEnumerator End(double seconds, T otherwise)
    {
        for (double end = World.Current.Time.RealNow + seconds; !m_isOver && World.Current.Time.RealNow < end;) yield return null;
        Answer(otherwise);
    }
}
