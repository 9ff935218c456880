using BobbleRally.Backend;
using BobbleRally.Backend.Daily;

namespace BobbleRally.Tests;

/// <summary>Each day brings the same few races, all on the first stage.</summary>
internal static class ShortDay
{
    /// <param name="races">In each of the two sets.</param>
    public static Catalogue Read(int races)
    {
        string content = Path.Combine(AppContext.BaseDirectory, "content");
        var catalogue = Catalogue.Read(content);
        var rivals = catalogue.Daily.Calendar.Rivals.Where(rival => rival.Stage == "Forest1").Take(1)
            .SelectMany(rival => Enumerable.Range(0, 2 * races).Select(i => rival with { Set = i / races, Place = i % races })).ToList();
        var prizes = new DailyPrizes { Sets = [new() { Premium = 25, Coins = 400 }, new() { Premium = 50, Tokens = 1 }] };
        return catalogue with
        {
            Daily = new DailyRaces(rivals, prizes,
                [[new("Vossik", 1), new("Micro", 2), new("Buggy", 3), new("SandHopper", 4), new("MonsterRod", 5), new("APC", 6), new("Tank", 7)]],
                Path.Combine(content, "daily")),
        };
    }

    /// <summary>Stands still until it is set.</summary>
    internal sealed class Clock : TimeProvider
    {
        public DateTimeOffset Now { get; set; } = new(2026, 5, 1, 8, 30, 0, TimeSpan.Zero);

        public override DateTimeOffset GetUtcNow() => Now;
    }
}
