namespace BobbleRally;

/// <summary>
/// Any request about the daily race. All replies have the same fields (such as the next race and the lives left), but most have only some of them, so
/// each caller reads what it needs.
/// </summary>
public sealed class DailyRaceRequest(string name, params ReadOnlySpan<(string Key, object? Value)> arguments) : OpenRequest(name, arguments)
{
    public const string k_status = "DCGetStatus", k_start = "DCStartRace", k_progress = "DCProgressChallenge", k_addLives = "DCIncreaseLives";
    public const string k_debug = "DCDebugOperations";
}
