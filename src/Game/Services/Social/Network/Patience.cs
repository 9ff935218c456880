using System.Collections;
using Engine;

namespace BobbleRally;

/// <summary>Passes on an answer from outside, or a substitute if the answer takes too long. Only the first of the two is passed on.</summary>
internal sealed class Patience<T>(Action<T> answered)
{
    private bool m_isOver;

    public void Answer(T answer)
    {
        if (m_isOver) return;
        m_isOver = true;
        answered(answer);
    }

    /// <summary>A routine that gives the substitute after this time.</summary>
    public IEnumerator End(double seconds, T otherwise)
    {
        for (double end = World.Current.Time.RealNow + seconds; !m_isOver && World.Current.Time.RealNow < end;) yield return null;
        Answer(otherwise);
    }
}
