/*
 * Passes a message on to BraskCore.DebugLog with its component's name before it, while
 * EnableDebugPrints is on; it starts off.
 */
namespace BobbleRally;

/// <summary>Traces of the cross-promotion, for developers.</summary>
public sealed class LogWrapper : BraskSingleton<LogWrapper>
{
    public bool EnableDebugPrints { get; set; }

    [ForPhones] public void Log(string component, string message)
    {
        if (EnableDebugPrints) BraskCore.DebugLog($"{component}: {message}");
    }
}
