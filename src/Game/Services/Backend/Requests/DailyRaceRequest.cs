namespace BobbleRally;

/// <summary>
/// Everything that is asked about the daily race. Each reply tells a part of the same story (which race is next, how many lives are left),
/// so whoever asks picks what it needs.
/// </summary>
public sealed class DailyRaceRequest(string name, params ReadOnlySpan<(string Key, object? Value)> arguments) : ServiceRequest<ResponseHelper>(name)
{
    public const string k_status = "DCGetStatus", k_start = "DCStartRace", k_progress = "DCProgressChallenge", k_addLives = "DCIncreaseLives";
    public const string k_debug = "DCDebugOperations";

    protected override IReadOnlyDictionary<string, object?> Arguments { get; } = ToDictionary(arguments);

    protected override ResponseHelper Read(ResponseHelper reply) => reply;

    private static Dictionary<string, object?> ToDictionary(ReadOnlySpan<(string Key, object? Value)> arguments)
    {
        var fields = new Dictionary<string, object?>();
        foreach (var (key, value) in arguments) fields[key] = value;
        return fields;
    }
}
