namespace BobbleRally;

/// <summary>
/// Everything that is asked about the daily race. Each reply tells a part of the same story (which race is next, how many lives are left),
/// so whoever asks picks what it needs.
/// </summary>
public sealed class DailyRaceRequest(string name, params ReadOnlySpan<(string Key, object? Value)> arguments) : OpenRequest(name, arguments)
{
    public const string k_status = "DCGetStatus", k_start = "DCStartRace", k_progress = "DCProgressChallenge", k_addLives = "DCIncreaseLives";
    public const string k_debug = "DCDebugOperations";
}
