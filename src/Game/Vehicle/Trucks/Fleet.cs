namespace BobbleRally;

/// <summary>Every vehicle there is, in the order in which they are won.</summary>
public sealed class Fleet
{
    private readonly List<Truck> m_trucks = [];
    private readonly Dictionary<string, int> m_places = [];

    public IReadOnlyList<Truck> Trucks => m_trucks;

    public int NumOwned => m_trucks.Count(truck => truck.IsUnlocked);

    /// <param name="saved">A number of a saved game, which may be another one than the present.</param>
    public IReadOnlyList<Truck> OwnedIn(Func<string, int> saved) => m_trucks.FindAll(truck => truck.IsOwnedIn(saved));

    public void Add(Truck truck)
    {
        m_places.TryAdd(truck.Name, m_trucks.Count);
        m_trucks.Add(truck);
    }

    public Truck? Find(string name) => IndexOf(name) is >= 0 and var place ? m_trucks[place] : null;

    public Truck? Find(int id) => m_trucks.Find(truck => truck.Id == id);

    /// <summary>None for the first.</summary>
    public Truck? FindBefore(Truck truck) => m_trucks.IndexOf(truck) is > 0 and var place ? m_trucks[place - 1] : null;

    /// <summary>-1 when there is no such vehicle.</summary>
    public int IndexOf(string name) => m_places.GetValueOrDefault(name, -1);
}
