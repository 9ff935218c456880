namespace BobbleRally;

/// <summary>Keeps the story of this run on the machine, for the case that it breaks. Any thread may tell it something.</summary>
public interface ICrashReporter
{
    /// <summary>Of the last run that has broken down. None: all went well so far.</summary>
    string? LastStory { get; }

    void Log(string line);
}
