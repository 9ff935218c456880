using System.Runtime.InteropServices;

namespace Engine;

/// <summary>
/// The bodies that steps and frames have to visit, those above others in the tree first. What rests isn't among them.
/// </summary>
internal sealed class RestlessBodies
{
    private readonly List<Body> m_bodies = [];
    private bool m_isInOrder = true;

    public int Count => m_bodies.Count;

    /// <summary>To show them, go by their places instead: what moves brings back those below it in the tree.</summary>
    public ReadOnlySpan<Body> All => CollectionsMarshal.AsSpan(m_bodies);

    public Body this[int place] => m_bodies[place];

    public void Add(Body body)
    {
        int place = m_bodies.Count;
        while (place > 0 && m_bodies[place - 1].Rank > body.Rank) place--;
        m_bodies.Insert(place, body);
    }

    /// <summary>Something has another parent: bodies may have come above others.</summary>
    public void ForgetOrder() => m_isInOrder = false;

    public void PutInOrder()
    {
        if (m_isInOrder) return;
        m_isInOrder = true;
        foreach (var body in m_bodies) body.FindRank();
        m_bodies.Sort(static (a, b) => a.Rank.CompareTo(b.Rank));
    }

    public void Remove(Body body) => m_bodies.Remove(body);

    public void LetRest() => m_bodies.RemoveAll(static body => body.TryToRest());
}
