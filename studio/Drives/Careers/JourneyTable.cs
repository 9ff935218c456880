using System.Globalization;

namespace BobbleRally.Studio;

/// <summary>What players of one skill lived through: a line for each, and one for half of them.</summary>
internal static class JourneyTable
{
    public const string k_head = """
                      worlds opened after race       stages stars  most races in a row                   after all stages  dead  at the end
                        2    3    4    5    6    all    all  lost  one stage  no news  no gain   gain %  no gain   ends  stages  stars   gems
        """;

    private const int k_worlds = 6;
    private const int k_never = int.MaxValue;

    private static readonly int[] s_widths = [.. Enumerable.Repeat(5, k_worlds - 1), 7, 7, 6, 11, 9, 9, 9, 9, 7, 8, 7, 7];

    public static void Print(string skill, List<Journey> journeys)
    {
        var rows = journeys.ConvertAll(Measure);
        for (int i = 0; i < rows.Count; i++) Print($"{skill} {journeys[i].Number}", rows[i]);
        Print($"{skill}, half", [.. Enumerable.Range(0, s_widths.Length).Select(column => rows.Select(row => row[column]).Order().ElementAt(rows.Count / 2))]);
    }

    private static int[] Measure(Journey journey) =>
    [
        .. Enumerable.Range(1, k_worlds - 1).Select(world => Find(journey, Journey.WorldName(world))),
        Find(journey, Journey.k_allStages),
        Find(journey, Journey.k_allStars),
        Journey.Longest(journey.Races, race => !race.HasFinished),
        journey.LongestStay(),
        Journey.Longest(journey.Races, race => !race.IsNews),
        Journey.Longest(journey.Races, race => !race.IsGain),
        journey.Encore is [] ? k_never : 100 * journey.Encore.Count(race => race.IsGain) / journey.Encore.Count,
        journey.Encore is [] ? k_never : Journey.Longest(journey.Encore, race => !race.IsGain),
        journey.Apologies + (journey.StuckAt == "" ? 0 : 1),
        journey.Races[^1].Finished,
        journey.Races[^1].Stars,
        journey.Races[^1].Gems,
    ];

    private static int Find(Journey journey, string milestone) => journey.Milestones.GetValueOrDefault(milestone, k_never);

    private static void Print(string player, int[] row) => Console.WriteLine($"{player,-15}" + string.Concat(row.Select(
        (figure, column) => (figure == k_never ? "-" : figure.ToString(CultureInfo.InvariantCulture)).PadLeft(s_widths[column]))));
}
