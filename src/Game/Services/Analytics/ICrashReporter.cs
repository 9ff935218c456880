namespace BobbleRally;

/// <summary>Writes a log of this run, to be read if the game crashes. May be called from any thread.</summary>
public interface ICrashReporter
{
    /// <summary>The log of the last run that crashed, or null.</summary>
    string? LastStory { get; }

    void Log(string line);
}
