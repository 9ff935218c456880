using System.Numerics;

namespace BobbleRally.Studio;

/// <summary>
/// Gives coins their values, so that ordinary drivers bring home as much as before. The longer a flight, the more of that lies in it, and
/// its last coins are the largest.
/// </summary>
internal sealed class Purse
{
    private const float k_leastRise = 0.35f, k_mostRise = 2, k_step = 0.01f;
    private const float k_tooMuch = 1.02f;

    private readonly List<Trip> m_drivers;
    private readonly Dictionary<Vector2, int> m_takers = [];
    private readonly List<Trail> m_trails;
    private readonly float m_wanted, m_longest;

    /// <param name="drivers">Ordinary ones.</param>
    /// <param name="track">It has the coins of its pieces.</param>
    public Purse(List<Trip> drivers, Track track, List<Trail> trails)
    {
        m_drivers = drivers;
        m_trails = trails;
        m_longest = trails.Max(trail => trail.Arc?.Seconds ?? 0);
        m_wanted = track.CoinsOf().Sum(coin => Bring(coin.Place, coin.Coin.m_value));
    }

    /// <summary>Where flights would be worth no more than the road, there are fewer coins.</summary>
    public void Fill(Drawing drawing)
    {
        while (Fill() < k_leastRise && drawing.Thin()) { }
        while (Income > k_tooMuch * m_wanted && drawing.Clear()) { }
        Fill();
    }

    /// <summary>How much the values rise in the longest flight.</summary>
    public float Fill()
    {
        float rise = 0;
        for (Raise(rise); rise < k_mostRise && Income < m_wanted; Raise(rise)) rise += k_step;
        return rise;
    }

    public override string ToString() =>
        $"{m_trails.Sum(trail => trail.Places.Length)} coins, worth {Income / m_drivers.Count:F0} to ordinary drivers, and {m_wanted / m_drivers.Count:F0} before";

    private float Income => m_trails.Sum(trail => trail.Places.Zip(trail.Values, Bring).Sum());

    private void Raise(float rise)
    {
        foreach (var trail in m_trails)
            if (trail.Arc is { } arc)
                trail.Values = [.. trail.Places.Select((_, coin) => ValueOf((coin + 0.5f) / trail.Places.Length, rise * arc.Seconds / m_longest))];
    }

    private static int ValueOf(float share, float rise) => share > 1 - rise / 2 ? 3 : share > 1 - rise ? 2 : 1;

    private float Bring(Vector2 coin, int value)
    {
        if (!m_takers.TryGetValue(coin, out int takers)) m_takers[coin] = takers = m_drivers.Count(trip => trip.Takes(coin));
        return takers * m_drivers[0].Worths[value - 1];
    }
}
