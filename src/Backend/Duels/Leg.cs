namespace BobbleRally.Backend.Duels;

/// <summary>One player's share of a round: the tries, and the best run.</summary>
internal sealed record Leg(long Round, string Player)
{
    private const int k_plays = 2;

    /// <summary>How often the player may still start without paying.</summary>
    public long Retries { get; init; } = k_plays;

    public long Attempts { get; init; }

    /// <summary>When the last try began, in milliseconds since 1970; below 0 as soon as its run has been reported, or another try paid for.</summary>
    public long Started { get; init; }

    public DuelRun? Run { get; init; }
    public string? Ghost { get; init; }

    /// <summary>Where its ghost may be left.</summary>
    public string? Upload { get; init; }

    /// <summary>There is a run, or no try is left.</summary>
    public bool IsOver => Run != null || (Attempts > 0 && Retries == 0);

    /// <summary>The next start counts as a new try, however soon it comes.</summary>
    public Leg EndRun() => this with { Started = -Math.Abs(Started) };
}

/// <param name="Prestige">The vehicle's.</param>
internal readonly record struct DuelRun(long Distance, double Seconds, long Vehicle, long Prestige = 0)
{
    /// <summary>The distance decides, and the time only between runs that have reached the finish. Equal runs don't beat each other.</summary>
    public bool Beats(DuelRun other, int length)
    {
        if (Distance < length) return Distance > other.Distance;
        // Games count in single precision.
        return other.Distance < length || (float)Seconds < (float)other.Seconds;
    }
}
