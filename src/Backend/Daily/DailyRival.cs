namespace BobbleRally.Backend.Daily;

/// <summary>A recorded run to beat. The player drives the same vehicle, with parts at the same levels.</summary>
public sealed record DailyRival
{
    /// <summary>Of the recording, too.</summary>
    public required string Name { get; init; }
    public required string Stage { get; init; }
    public required string Vehicle { get; init; }

    /// <summary>The levels of engine, tyres, suspension and tilt.</summary>
    public required int[] Parts { get; init; }

    public required int Distance { get; init; }
    public required double Time { get; init; }

    /// <summary>The driver's name, and the number of the picture.</summary>
    public required string Driver { get; init; }
    public int Face { get; init; }

    /// <summary>0 for the day's first set, 1 for the supercharged one.</summary>
    public int Set { get; init; }

    /// <summary>From 0: which race of the set it is hard enough for.</summary>
    public int Place { get; init; }

    /// <summary>How many of thirteen ordinary drivers were better. This one may be one of the thirteen.</summary>
    public int BeatenBy { get; init; }
}
