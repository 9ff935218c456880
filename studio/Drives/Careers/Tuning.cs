using Engine;

namespace BobbleRally.Studio;

/// <summary>
/// What content/sets.json should say, going by what players had when: a world opens for nearly everybody after so many races in the one before
/// it, and its vehicles can be paid while they can still be driven there.
/// </summary>
internal static class Tuning
{
    private const int k_racesInWorld = 22, k_priceStep = 500;
    private const float k_nearlyAll = 0.1f, k_half = 0.5f;

    public static void Print(List<Journey> journeys)
    {
        Console.WriteLine("\nTo change in content/sets.json, if players did the same again:");
        using var world = new World(Drive.Setup);
        var sets = world.Resources.Find<SetLibraryData>("sets")!.Sets;
        for (int i = 0; i < sets.Length; i++)
        {
            // A player who comes back later for a star has left the stage all the same.
            var stays = journeys.Select(journey => journey.Races.TakeWhile(race => race.World <= i).Where(race => race.World == i).ToList())
                .Where(stay => stay.Count > 0).ToList();
            if (stays.Count == 0) break;
            if (i + 1 < sets.Length) PrintStars(sets[i + 1], stays);
            PrintPrices(sets[i].Vehicles[1..], stays);
        }
    }

    private static void PrintStars(SetData next, List<List<Journey.Stop>> stays)
    {
        var stars = stays.Where(stay => stay.Count >= k_racesInWorld).Select(stay => stay[k_racesInWorld - 1].Stars).ToList();
        Console.WriteLine(stars.Count == 0 ? $"  {next.Name}: all left the world before it within {k_racesInWorld} races"
            : $"  {next.Name}: starRequirement {next.StarRequirement} -> {Share(stars, k_nearlyAll)}, which nearly all have who are still in the world before it after {k_racesInWorld} races");
    }

    /// <summary>One after the other, spread over the stay.</summary>
    private static void PrintPrices(SetVehicle[] vehicles, List<List<Journey.Stop>> stays)
    {
        for (int i = 0; i < vehicles.Length; i++)
        {
            float share = (i + 1f) / (vehicles.Length + 1);
            var prices = stays.Select(stay => (Moment: stay[(int)(share * (stay.Count - 1))], Start: stay[0]))
                .Select(stay => (int)((stay.Moment.Earned - stay.Start.Earned + stay.Start.Gems) / (i + 1f) * 3 / (3 - 2 * stay.Moment.Upgrades))).ToList();
            Console.WriteLine($"  {vehicles[i].Name}: cost {vehicles[i].Cost} -> {Share(prices, k_half) / k_priceStep * k_priceStep}, which half of all can pay after {share:P0} of their races there");
        }
    }

    private static int Share(List<int> figures, float share) => figures.Order().ElementAt((int)(share * (figures.Count - 1)));
}
