using System.Numerics;

namespace BobbleRally;

/// <summary>
/// A few objects that stand for all pickups of one kind on a track: they lie near the player and move along.
/// </summary>
internal sealed class PickupPool
{
    private const float k_outOfSight = 70;

    private readonly PickupObject[] m_objects;
    private readonly List<Place> m_places = [], m_near = [];
    private int m_first;        // place of the section that was asked for last
    private int m_next;

    /// <summary>Without the template there is nothing to pick up.</summary>
    public PickupPool(Track track, string template, int size)
    {
        m_objects = track.World.Templates.Find(template) is { } kind
            ? [.. Enumerable.Range(0, size).Select(_ => track.AddAsset(kind).Require<PickupObject>())]
            : [];
        foreach (var pickup in m_objects) pickup.PutAway();
    }

    public IReadOnlyList<PickupObject> Objects => m_objects;

    /// <summary>To be called in the order of the track.</summary>
    public void Add(int section, LevelSection.Pickup record, Vector3 place) => m_places.Add(new Place(section, record, place));

    /// <summary>For a new run: nothing has been collected, and all lie anew.</summary>
    public void Restart()
    {
        foreach (var place in m_places) place.Record.m_collected = false;
        foreach (var pickup in m_objects) pickup.PutAway();
    }

    /// <summary>
    /// Lays out what comes from this section on and hasn't been collected. What lies right already stays as it is, and what is collected or
    /// left far behind makes room for the next.
    /// </summary>
    /// <param name="missed">What lies before this x has been missed.</param>
    public void Follow(int firstSection, float player, float missed)
    {
        while (m_first > 0 && m_places[m_first - 1].Section >= firstSection) m_first--;
        while (m_first < m_places.Count && m_places[m_first].Section < firstSection) m_first++;
        m_near.Clear();
        for (int i = m_first; i < m_places.Count && m_near.Count < m_objects.Length; i++)
            if (m_places[i].Position.X > player - k_outOfSight && IsThere(m_places[i].Record)) m_near.Add(m_places[i]);
        foreach (var place in m_near)
            if (Find(place.Record) == null) TakeNext()?.Lay(place.Record, place.Position);
        foreach (var pickup in m_objects) pickup.IsMissed = pickup.Owner.Position.X < missed;
    }

    /// <summary>Whichever has lain idle longest. One that was collected just now is still heard, and none may be free until then.</summary>
    private PickupObject? TakeNext()
    {
        for (int i = 0; i < m_objects.Length; i++)
        {
            var pickup = m_objects[m_next++ % m_objects.Length];
            if (!pickup.IsHeard && !IsNear(pickup)) return pickup;
        }
        return null;
    }

    private static bool IsThere(LevelSection.Pickup record) => !record.m_collected && record is not LevelSection.Coin { m_isHidden: true };

    private PickupObject? Find(LevelSection.Pickup record)
    {
        foreach (var pickup in m_objects)
            if (pickup.Record == record) return pickup;
        return null;
    }

    private bool IsNear(PickupObject pickup)
    {
        foreach (var place in m_near)
            if (place.Record == pickup.Record) return true;
        return false;
    }

    private readonly record struct Place(int Section, LevelSection.Pickup Record, Vector3 Position);
}
