namespace BobbleRally;

/// <summary>Hears all that the game tells of itself, on this machine. Players have none.</summary>
public interface IEventSink
{
    void Write(string sEventName, IReadOnlyDictionary<string, string> parameters);
}
