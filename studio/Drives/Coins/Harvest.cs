using Engine;

namespace BobbleRally.Studio;

/// <summary>How many of a stage's coins drivers take who are new there: of those that its pieces lay, and of those that lie there now.</summary>
internal static class Harvest
{
    private const int k_first = 901;

    public static void Print(string[] stages)
    {
        const string Columns = "   coins  for nobody   silence   ordinary  worth  excellent  worth";
        Console.WriteLine($"{"",-10}{Columns}  | now{Columns}");
        foreach (string stage in stages)
            Console.WriteLine($"{stage,-10}{Describe(new Crowd(stage, k_first))}  |    {Describe(new Crowd(stage, k_first, FindLaid(stage)))}");
    }

    private static FlightData? FindLaid(string stage)
    {
        using var world = new World(Drive.Setup);
        return world.Resources.Has<FlightData>(FlightData.PathOf(stage)) ? world.Resources.Find<FlightData>(FlightData.PathOf(stage)) : null;
    }

    private static string Describe(Crowd crowd)
    {
        var taken = crowd.Trips.SelectMany(trip => trip.Track.CoinsOf().Where(coin => coin.Coin.m_collected)).Select(coin => coin.Place).ToHashSet();
        int forNobody = crowd.Track.CoinsOf().Count(coin => !taken.Contains(coin.Place) && !coin.Section.IsForWhoWaits());
        return $"{crowd.Track.CoinsOf().Count(),8}{forNobody,12}{SilenceBeforeFlights(crowd.Typical),8:F1} s{Describe(crowd, Skill.Ordinary)}{Describe(crowd, Skill.Excellent)}";
    }

    /// <summary>Of drivers who finish: how many coins they take, and what all are worth.</summary>
    private static string Describe(Crowd crowd, Skill skill)
    {
        var finished = crowd.Trips.FindAll(trip => trip.Skill == skill && trip.Outcome.HasFinished);
        return finished.Count == 0 ? $"{"-",11}{"-",7}"
            : $"{finished.Average(trip => trip.Track.CoinsOf().Count(coin => coin.Coin.m_collected)),11:F0}{finished.Average(trip => trip.Outcome.Coins),7:F0}";
    }

    /// <summary>From the last coin to a great flight.</summary>
    private static float SilenceBeforeFlights(Trip trip)
    {
        var seconds = trip.Track.CoinsOf().Where(coin => coin.Coin.m_collected).Select(coin => trip.SecondAt(coin.Place)).Prepend(0).ToList();
        return trip.Arcs.Where(arc => arc.IsGreat).Select(arc => arc.Begins - seconds.Where(second => second < arc.Begins).Max()).DefaultIfEmpty().Average();
    }
}
