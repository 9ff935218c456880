using System.Text.Json;
using System.Text.Json.Serialization;

namespace BobbleRally.Backend.Daily;

/// <summary>How far a player has come today. Winning gives the life back that the race has cost.</summary>
/// <param name="Day">
/// Since the first of 1970. After midnight it goes on until the player looks at the races again; when there are prizes to collect, until that is done.
/// </param>
internal sealed partial record DailyProgress(long Day, int Group)
{
    private const int k_lives = 2, k_superchargedLives = 3;

    public int Set { get; init; }

    /// <summary>Races of this set, which are driven in order.</summary>
    public int Won { get; init; }

    public int Lives { get; set; } = k_lives;

    /// <summary>How often the player has bought lives today.</summary>
    public int Purchases { get; init; }

    public bool HasAdvertLife { get; set; } = true;

    /// <summary>The prizes of the last set have been collected.</summary>
    public bool IsComplete { get; init; }

    /// <summary>A race has been paid for with a life, and isn't won yet.</summary>
    public bool IsRacing { get; init; }

    /// <summary>When this race was begun, in milliseconds since 1970.</summary>
    public long Started { get; init; }

    /// <summary>The player has looked at today's races since the last report.</summary>
    public bool HasLooked { get; init; }

    private int MostLives => Set == 0 ? k_lives : k_superchargedLives;

    /// <summary>As it is kept.</summary>
    public static DailyProgress FromText(string text) => JsonSerializer.Deserialize(text, ProgressLayout.Default.DailyProgress)!;

    public string ToText() => JsonSerializer.Serialize(this, ProgressLayout.Default.DailyProgress);

    /// <summary>All races of the set are won, and its prizes haven't been collected.</summary>
    public bool HasPrizes(int races) => races > 0 && Won >= races && !IsComplete;

    public DailyProgress Look() => this with { HasLooked = true };

    /// <summary>Begins again with the first race, unless prizes would be lost by it.</summary>
    public DailyProgress Restart(int races) => Set > 0 || Won >= races ? this : this with { Won = 0, Lives = MostLives, IsRacing = false };

    /// <returns>Null when there is nothing to race for or with.</returns>
    public DailyProgress? Start(int races, long now) => Lives == 0 || Won >= races ? null : this with { Lives = Lives - 1, IsRacing = true, Started = now };

    /// <summary>
    /// The player has won the race, or collects the prizes of a whole set. Games report both in the same way, and once more when they haven't
    /// heard the answer: so prizes are only collected after the player has seen that the set is won.
    /// </summary>
    public DailyProgress Report(int races)
    {
        if (IsRacing) return this with { Won = Won + 1, Lives = Math.Min(Lives + 1, MostLives), IsRacing = false, HasLooked = false };
        if (!HasPrizes(races) || !HasLooked) return this with { HasLooked = false };
        return Set < DailyCalendar.k_sets - 1
            ? this with { Set = Set + 1, Won = 0, Lives = k_superchargedLives, HasLooked = false }
            : this with { IsComplete = true, HasLooked = false };
    }

    /// <summary>Never more than there is room for. A purchase or an advert that brings nothing doesn't count.</summary>
    public DailyProgress AddLives(int count, bool isPurchase)
    {
        int lives = Math.Min(Lives + count, MostLives);
        if (lives <= Lives || (!isPurchase && !HasAdvertLife)) return this;
        return isPurchase ? this with { Lives = lives, Purchases = Purchases + 1 } : this with { Lives = lives, HasAdvertLife = false };
    }

    [JsonSerializable(typeof(DailyProgress))]
    private sealed partial class ProgressLayout : JsonSerializerContext;
}
