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
    private readonly float m_longest;
    private float m_wanted;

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

    /// <summary>From now on, this is what they shall bring home.</summary>
    public void Settle() => m_wanted = Income;

    /// <summary>Fewer coins in the other rows, if prizes have made it too much.</summary>
    public void Trim(Drawing drawing)
    {
        while (Fill() == 0 && Income > k_tooMuch * m_wanted && drawing.Thin()) { }
    }

    /// <summary>How much the values rise in the longest flight.</summary>
    public float Fill()
    {
        float rise = 0;
        for (Raise(rise); rise < k_mostRise && Income < m_wanted; Raise(rise)) rise += k_step;
        return rise;
    }

    public override string ToString() =>
        $"{m_trails.Sum(trail => trail.Places.Length)} coins, worth {IncomeOf(m_drivers):F0} to ordinary drivers who finish";

    public float WorthOf(Trail trail) => trail.Values.Sum(WorthOf);

    /// <summary>On average, to those who finish.</summary>
    public float IncomeOf(List<Trip> drivers) =>
        (float)drivers.Where(trip => trip.Outcome.HasFinished).Select(trip => m_trails.Sum(
            trail => trail.Places.Zip(trail.Values, (coin, value) => trip.Takes(coin) ? WorthOf(value) : 0).Sum())).DefaultIfEmpty().Average();

    /// <summary>Half of the prizes that they miss counts, too: so neither do they lose much by them, nor does the stage get much richer.</summary>
    private float Income => m_trails.Sum(trail => trail.Places.Zip(trail.Values,
        (coin, value) => trail.IsPrize ? (Bring(coin, value) + m_drivers.Count * WorthOf(value)) / 2 : Bring(coin, value)).Sum());

    private float WorthOf(int value) => m_drivers[0].Worths[value - 1];

    private void Raise(float rise)
    {
        foreach (var trail in m_trails)
            if (trail.Arc is { } arc)
                trail.Values = [.. trail.Places.Select(
                    (_, coin) => ValueOf((coin + 0.5f) / trail.Places.Length, trail.IsPlain ? 0 : rise * arc.Seconds / m_longest))];
    }

    private static int ValueOf(float share, float rise) => share > 1 - rise / 2 ? 3 : share > 1 - rise ? 2 : 1;

    private float Bring(Vector2 coin, int value)
    {
        if (!m_takers.TryGetValue(coin, out int takers)) m_takers[coin] = takers = m_drivers.Count(trip => trip.Takes(coin));
        return takers * WorthOf(value);
    }
}
