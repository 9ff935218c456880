/*
 * Keeps an array of connections for each player and passes a push on to each of them. An array is
 * replaced, never changed, so Deliver can go through one without a lock while machines come and
 * go.
 */
using System.Collections.Concurrent;
using BobbleRally.Backend.Storage;

namespace BobbleRally.Server;

/// <summary>The players who are connected to this instance. A player may play on several machines at once.</summary>
internal sealed class Connections
{
    private readonly ConcurrentDictionary<string, PlayerConnection[]> m_connections = new();

    public void Add(string player, PlayerConnection connection) =>
        m_connections.AddOrUpdate(player, [connection], (_, others) => [.. others, connection]);

    public void Remove(string player, PlayerConnection connection)
    {
        // Both calls succeed only while the array is still the one just read; otherwise another
        // thread was faster, and the loop starts again. The last connection takes the player's
        // entry with it.
        while (m_connections.TryGetValue(player, out var all))
        {
            var others = Array.FindAll(all, other => other != connection);
            if (others.Length > 0 ? m_connections.TryUpdate(player, others, all) : m_connections.TryRemove(new(player, all))) return;
        }
    }

    public void Deliver(Push push)
    {
        foreach (var connection in m_connections.GetValueOrDefault(push.Player, [])) connection.Tell(push.Message);
    }
}
