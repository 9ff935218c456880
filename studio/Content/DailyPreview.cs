using BobbleRally.Backend;
using BobbleRally.Backend.Daily;

namespace BobbleRally.Studio;

/// <summary>The races of the coming days, as the online service will choose them.</summary>
internal static class DailyPreview
{
    /// <summary>A player who has opened all sets gets these prizes.</summary>
    private const long k_openSets = 0b111111;

    public static void Print(string contentFolder, int days)
    {
        var races = Catalogue.Read(contentFolder).Daily;
        long today = (long)(DateTime.UtcNow - DateTime.UnixEpoch).TotalDays;
        for (long day = today; day < today + days; day++)
            for (int set = 0; set < DailyCalendar.k_sets; set++)
            {
                string date = set == 0 ? $"{DateTime.UnixEpoch.AddDays(day):ddd dd MMM}" : "  supercharged";
                Console.WriteLine($"{date,-16}{string.Concat(races.Calendar.Races(day, set, 0).Select(rival => $"{rival.Stage + " " + rival.Vehicle,-21}"))}"
                    + string.Join(", ", races.PrizesOf(day, set, k_openSets).Select(prize => $"{prize.Quantity} {prize.Type} {prize.Truck}".TrimEnd())));
            }
    }
}
