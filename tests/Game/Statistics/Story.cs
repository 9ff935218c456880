namespace BobbleRally.Tests;

/// <summary>Collects the events that the game reports: "world.Own&lt;Providers&gt;().Use&lt;IEventSink&gt;(story)"</summary>
internal sealed class Story : IEventSink
{
    public List<(string Name, IReadOnlyDictionary<string, string> Values)> Events { get; } = [];

    /// <summary>The last event with this name, without the values that say how long somebody has played.</summary>
    public string Find(string name) => FindAll(name).Last();

    public IEnumerable<string> FindAll(string name) => Events.Where(told => told.Name == name).Select(told => string.Join(' ', told.Values
        .Where(value => value.Key is not ("NumSessions" or "GameTime")).Select(value => $"{value.Key}={value.Value}")));

    public void Write(string sEventName, IReadOnlyDictionary<string, string> parameters) => Events.Add((sEventName, parameters));
}
