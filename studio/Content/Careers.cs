/*
 * Lets many simulated players play the game and sums up how fast they get on. Play runs one career
 * per seed in parallel on one shared race log, and Print turns the list into tables on the
 * console. Print asks After for the middle career and the one at nine tenths of each milestone.
 * Careers that never got there count as endlessly late, so they push these numbers up instead of
 * dropping out.
 */
namespace BobbleRally.Studio;

/// <summary>Many careers, and what a typical one looks like.</summary>
internal static class Careers
{
    public static List<Career> Play(RaceLog log, int count)
    {
        var careers = new Career[count];
        // Each career writes only the slot of its own seed, so no lock is needed and the list is
        // in the order of seeds, whichever ends first.
        Parallel.For(0, count, i => careers[i] = Career.Play(log, seed: i));
        return [.. careers];
    }

    public static void Print(List<Career> careers)
    {
        Console.WriteLine($"{careers.Count} careers. Half of the players are there after this many runs, nine of ten after that many.");
        Console.WriteLine($"{"",-32}{"half",8}{"minutes",10}{"nine of ten",14}{"minutes",10}");
        // A milestone that no career reached has no row, as the names come from the careers
        // themselves.
        var milestones = careers.SelectMany(career => career.Milestones.Keys).Distinct()
            .Select(name => (Name: name, Half: After(careers, name, 0.5), Most: After(careers, name, 0.9)));
        foreach (var (name, half, most) in milestones.OrderBy(milestone => milestone.Half.Run))
            Console.WriteLine($"{name,-32}{Show(half.Run),8}{Show(half.Minutes),10}{Show(most.Run),14}{Show(most.Minutes),10}");
        // Tuples are ordered by their first value, the number of races. The list can't be empty
        // here, or taking the middle one throws.
        var dull = careers.Select(career => career.LongestWithoutNews).Order().ToList();
        Console.WriteLine($"{"longest without anything new",-32}{dull[careers.Count / 2].Runs,8}{"",10}{dull[careers.Count * 9 / 10].Runs,14}");
        Console.WriteLine($"  {string.Join("; ", dull.TakeLast(careers.Count / 10).Select(wait => $"{wait.Runs} from race {wait.After} on, {wait.Where}"))}");
        // A career that ended before the stage was finished counts with the races it had there.
        Console.WriteLine($"races until a stage is finished, on average: {string.Join(", ", careers.SelectMany(career => career.Tries).GroupBy(tries => tries.Key, tries => tries.Value)
            .Select(tries => $"{tries.Key} {tries.Average():0.0}"))}");
        foreach (var coins in careers.SelectMany(career => career.Coins).GroupBy(coins => coins.Key, coins => coins.Value))
            Console.WriteLine($"{$"coins of a race, {coins.Key}",-32}{coins.Average(career => career.Average()),8:0}");
    }

    private static (float Run, float Minutes) After(List<Career> careers, string milestone, double share)
    {
        var reached = careers.SelectMany(career => career.Milestones).Where(reached => reached.Key == milestone)
            .Select(reached => reached.Value).Order().ToList();
        // With 5 careers and a share of 0.5 this is Ceiling(2.5) - 1 = 2, the third to arrive. If
        // only two arrived, the answer is infinite, and Show writes "never".
        int place = (int)Math.Ceiling(share * careers.Count) - 1;
        return place < reached.Count ? reached[place] : (float.PositiveInfinity, float.PositiveInfinity);
    }

    private static string Show(float number) => float.IsFinite(number) ? $"{number:0}" : "never";
}
