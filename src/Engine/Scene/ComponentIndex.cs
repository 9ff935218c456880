namespace Engine;

/// <summary>The living components of each type: a search costs one look-up, wherever they are in the tree.</summary>
internal sealed class ComponentIndex
{
    private static readonly IComparer<Component> s_byAge = Comparer<Component>.Create(static (one, other) => one.Id.CompareTo(other.Id));

    // From the oldest to the newest.
    private List<Component>?[] m_ofKind = new List<Component>?[256];

    public void Add(Component component)
    {
        foreach (int kind in component.Kind.Family)
        {
            if (kind >= m_ofKind.Length) Array.Resize(ref m_ofKind, kind * 2);
            (m_ofKind[kind] ??= []).Add(component);
        }
    }

    public void Remove(Component component)
    {
        foreach (int kind in component.Kind.Family)
        {
            var members = m_ofKind[kind]!;
            int place = members.BinarySearch(component, s_byAge);
            if (place >= 0) members.RemoveAt(place);
        }
    }

    public Component? FirstOfKind(int kind) => kind < m_ofKind.Length && m_ofKind[kind] is { Count: > 0 } members ? members[0] : null;

    public IReadOnlyList<Component> OfKind(int kind) =>
        kind < m_ofKind.Length && m_ofKind[kind] is { } members ? members : Array.Empty<Component>();
}
