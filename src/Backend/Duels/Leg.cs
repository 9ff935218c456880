namespace BobbleRally.Backend.Duels;

/// <summary>One player's share of a round: how often he has tried, and his best run.</summary>
internal sealed record Leg(long Round, string Player)
{
    private const int k_plays = 2;

    /// <summary>How often he may still start without paying.</summary>
    public long Retries { get; init; } = k_plays;

    public long Attempts { get; init; }

    /// <summary>When he last did, in milliseconds since 1970; below 0 as soon as that run has been reported, or another one paid for.</summary>
    public long Started { get; init; }

    public DuelRun? Run { get; init; }
    public string? Ghost { get; init; }

    /// <summary>Where its ghost may be left.</summary>
    public string? Upload { get; init; }

    /// <summary>He has driven, or used up all that he had.</summary>
    public bool IsOver => Run != null || (Attempts > 0 && Retries == 0);

    /// <summary>His next start is a new one, however soon it comes.</summary>
    public Leg EndRun() => this with { Started = -Math.Abs(Started) };
}

/// <param name="Prestige">Of the vehicle.</param>
internal readonly record struct DuelRun(long Distance, double Seconds, long Vehicle, long Prestige = 0)
{
    /// <summary>The way decides, and the time only between two who have arrived. Equal runs don't beat each other.</summary>
    public bool Beats(DuelRun other, int length)
    {
        if (Distance < length) return Distance > other.Distance;
        // Games count in single precision.
        return other.Distance < length || (float)Seconds < (float)other.Seconds;
    }
}
