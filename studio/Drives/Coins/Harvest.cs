/*
 * Drives a new crowd over each stage with the coins already laid there and prints a table, then a
 * summary over the stages. Income is averaged over the drivers of a kind who finish, while coins
 * for nobody are judged by all trips, finished or not. The silence is that of the crowd's typical
 * trip alone.
 */
using Engine;

namespace BobbleRally.Studio;

/// <summary>What drivers of each kind bring home from a stage: others than those for whom the coins were laid.</summary>
internal static class Harvest
{
    private const int k_first = 901;

    public static void Print(string[] stages)
    {
        Console.WriteLine($"{"",-10}  coins   for nobody   silence{string.Concat(Crowd.Kinds.Select(kind => $"{kind.Name,11}"))}   for the hand");
        var gains = new List<float>();
        foreach (string stage in stages)
        {
            var crowd = new Crowd(stage, k_first, FindLaid(stage));
            var worths = Crowd.Kinds.Select(kind => WorthTo(kind, crowd)).ToList();
            // An income of 110 against 100 gives 0.1, printed as 10 %.
            float gain = WorthTo(Skill.Excellent, crowd) / WorthTo(Skill.LettingGo, crowd) - 1;
            gains.Add(gain);
            Console.WriteLine($"{stage,-10}{crowd.Track.CoinsOf().Count(),7}{CountForNobody(crowd),13}{SilenceBeforeFlights(crowd.Typical),8:F1} s"
                + $"{string.Concat(worths.Select(worth => $"{worth,11:F0}"))}{gain,14:P1}");
        }
        Console.WriteLine($"The excellent bring home {gains.Average():P1} more than those who let go, "
            + $"and no more on {gains.Count(gain => gain <= 0)} of {stages.Length} stages.");
    }

    /// <summary>
    /// With null, Crowd falls back on the coins of the track's own pieces, so a stage without laid
    /// coins is still measured.
    /// </summary>
    private static FlightData? FindLaid(string stage)
    {
        using var world = new World(Drive.Setup);
        return world.Resources.Has<FlightData>(FlightData.PathOf(stage)) ? world.Resources.Find<FlightData>(FlightData.PathOf(stage)) : null;
    }

    private static int CountForNobody(Crowd crowd) =>
        crowd.Track.CoinsOf().Count(coin => !coin.Section.IsForWhoWaits() && !crowd.Trips.Exists(trip => trip.HasTaken(coin.Place)));

    /// <summary>To those who finish.</summary>
    private static float WorthTo(Skill kind, Crowd crowd) =>
        (float)crowd.Trips.Where(trip => trip.Skill == kind && trip.Outcome.HasFinished).Select(trip => trip.Outcome.Coins).DefaultIfEmpty().Average();

    /// <summary>From the last coin to a great flight.</summary>
    private static float SilenceBeforeFlights(Trip trip)
    {
        // The 0 stands for the start, so a flight before the first coin taken counts its silence
        // from there.
        var seconds = trip.Track.CoinsOf().Where(coin => trip.HasTaken(coin.Place)).Select(coin => trip.SecondAt(coin.Place)).Prepend(0).ToList();
        // A trip without a great flight gives 0.
        return trip.Arcs.Where(arc => arc.IsGreat).Select(arc => arc.Begins - seconds.Where(second => second < arc.Begins).Max()).DefaultIfEmpty().Average();
    }
}
