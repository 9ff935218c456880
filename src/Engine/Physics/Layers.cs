namespace Engine;

/// <summary>Some of the layers, for ray casts and force zones.</summary>
public readonly record struct LayerMask(int Bits)
{
    public static readonly LayerMask All = new(int.MaxValue);

    public bool Has(LayerMask other) => (Bits & other.Bits) != 0;

    public static LayerMask operator |(LayerMask a, LayerMask b) => new(a.Bits | b.Bits);

    public static LayerMask BitwiseOr(LayerMask a, LayerMask b) => a | b;
}

/// <summary>Which layers touch each other. A scene object names its own; all meet until they are kept apart.</summary>
public sealed class Layers
{
    private const int k_most = 31;

    private readonly List<string> m_names = [SceneObject.DefaultLayer];
    private readonly int[] m_meets = Enumerable.Repeat(LayerMask.All.Bits, k_most).ToArray();

    /// <summary>From now on other layers meet.</summary>
    internal event Action? Changed;

    /// <summary>The mask of one layer; "|" joins several.</summary>
    public LayerMask this[string name] => new(1 << PlaceOf(name));

    public void SetMeeting(string a, string b, bool meet)
    {
        SetOneWay(a, b, meet);
        SetOneWay(b, a, meet);
        Changed?.Invoke();
    }

    internal LayerMask AllThatMeet(string name) => new(m_meets[PlaceOf(name)]);

    private void SetOneWay(string a, string b, bool meet)
    {
        if (meet) m_meets[PlaceOf(a)] |= this[b].Bits;
        else m_meets[PlaceOf(a)] &= ~this[b].Bits;
    }

    private int PlaceOf(string name)
    {
        int place = m_names.IndexOf(name);
        if (place >= 0) return place;
        if (m_names.Count == k_most) throw new InvalidOperationException($"There is no room for the layer \"{name}\": {k_most} are the most.");
        m_names.Add(name);
        return m_names.Count - 1;
    }
}
