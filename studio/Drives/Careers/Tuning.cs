using Engine;

namespace BobbleRally.Studio;

/// <summary>
/// What content/sets.json should say, going by what players had when: half of them open a world after so many races in the one before it, and its
/// vehicles can be paid while they can still be driven there.
/// </summary>
internal static class Tuning
{
    private const int k_racesInWorld = 14, k_priceStep = 500;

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
            if (i + 1 < sets.Length) PrintStars(sets[i + 1], [.. journeys.Select(journey => StarsAfterStay(journey, i)).OfType<int>()]);
            PrintPrices(sets[i].Vehicles[1..], stays);
        }
    }

    /// <summary>None for a player who never came so far.</summary>
    private static int? StarsAfterStay(Journey journey, int world)
    {
        int opened = world == 0 ? 0 : journey.Milestones.GetValueOrDefault(Journey.WorldName(world), journey.Races.Count);
        return journey.Races.ElementAtOrDefault(opened + k_racesInWorld - 1)?.Stars;
    }

    private static void PrintStars(SetData next, List<int> stars)
    {
        if (stars.Count > 0)
            Console.WriteLine($"  {next.Name}: starRequirement {next.StarRequirement} -> {HalfOf(stars)}, "
                + $"which half of all have {k_racesInWorld} races after the world before it has opened");
    }

    /// <summary>One after the other, spread over the stay. The first vehicle is driven for longest.</summary>
    private static void PrintPrices(SetVehicle[] vehicles, List<List<Journey.Stop>> stays)
    {
        for (int i = 0; i < vehicles.Length; i++)
        {
            float share = (i + 2f) / (vehicles.Length + 2);
            var prices = stays.Select(stay => (Moment: stay[(int)(share * (stay.Count - 1))], Start: stay[0]))
                .Select(stay => (int)((stay.Moment.Earned - stay.Start.Earned + stay.Start.Gems) / (i + 1f) * 3 / (3 - 2 * stay.Moment.Upgrades))).ToList();
            Console.WriteLine($"  {vehicles[i].Name}: cost {vehicles[i].Cost} -> {HalfOf(prices) / k_priceStep * k_priceStep}, "
                + $"which half of all can pay after {share:P0} of their races there");
        }
    }

    private static int HalfOf(List<int> figures) => figures.Order().ElementAt((figures.Count - 1) / 2);
}
