namespace BobbleRally;

/// <summary>
/// Any request about the daily race. All replies have the same fields (such as the next race and the lives left), but most have only some of them, so
/// each caller reads what it needs.
/// </summary>
public sealed class DailyRaceRequest(string name, params ReadOnlySpan<(string Key, object? Value)> arguments) : OpenRequest(name, arguments)
{
    public const string
        k_status = EventName.k_dailyGetStatus,
        k_start = EventName.k_dailyStartRace,
        k_progress = EventName.k_dailyProgressChallenge,
        k_addLives = EventName.k_dailyIncreaseLives,
        k_debug = EventName.k_dailyDebugOperations;
}
