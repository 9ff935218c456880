namespace Engine;

public enum LogKind { Plain, Warning, Error, Exception }

/// <summary>What a world gets from its surroundings. The defaults suit a game without a window.</summary>
public sealed record WorldSetup
{
    /// <summary>Where models, pictures, sounds and texts lie.</summary>
    public string ContentFolder { get; init; } = Path.Combine(AppContext.BaseDirectory, "content");

    /// <summary>Where the game may write. None: nothing outlives the world.</summary>
    public string? DataFolder { get; init; }

    public Action<LogKind, string> Log { get; init; } = (kind, text) => (kind == LogKind.Plain ? Console.Out : Console.Error).WriteLine(text);

    public TimeProvider Clock { get; init; } = TimeProvider.System;

    /// <summary>For waits. None: the same.</summary>
    public TimeProvider? PatientClock { get; init; }

    public ulong Seed { get; init; } = 1;

    /// <summary>
    /// Files are read, decoded and saved on other threads, so a load takes as long as it takes. Off, it always takes one frame,
    /// and the same inputs give the same run.
    /// </summary>
    public bool LoadsInBackground { get; init; }

    /// <summary>0 plain, 1 simple, 2 full. None: what suits the machine, and 2 without a window.</summary>
    public int? Quality { get; init; }
}
