using System.Runtime.InteropServices;

namespace Engine;

/// <summary>
/// The bodies that steps and frames have to visit, those above others in the tree first. What rests isn't among them.
/// </summary>
internal sealed class RestlessBodies
{
    private readonly List<Body> m_bodies = [];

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

    public void Remove(Body body) => m_bodies.Remove(body);

    public void LetRest() => m_bodies.RemoveAll(static body => body.TryToRest());
}
