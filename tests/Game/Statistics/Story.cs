namespace BobbleRally.Tests;

/// <summary>What the game has told of itself: "world.Own&lt;Providers&gt;().Use&lt;IEventSink&gt;(story)"</summary>
internal sealed class Story : IEventSink
{
    public List<(string Name, IReadOnlyDictionary<string, string> Values)> Events { get; } = [];

    /// <summary>The last of that name, without how long the player has been around.</summary>
    public string Find(string name) => FindAll(name).Last();

    public IEnumerable<string> FindAll(string name) => Events.Where(told => told.Name == name).Select(told => string.Join(' ', told.Values
        .Where(value => value.Key is not ("NumSessions" or "GameTime")).Select(value => $"{value.Key}={value.Value}")));

    public void Write(string sEventName, IReadOnlyDictionary<string, string> parameters) => Events.Add((sEventName, parameters));
}
