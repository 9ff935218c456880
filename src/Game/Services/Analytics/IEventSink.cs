namespace BobbleRally;

/// <summary>Writes down every analytics event on this machine. Only developers have one (--dev).</summary>
public interface IEventSink
{
    void Write(string sEventName, IReadOnlyDictionary<string, string> parameters);
}
