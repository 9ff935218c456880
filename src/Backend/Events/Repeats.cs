using System.Text.Json.Nodes;
using BobbleRally.Backend.Accounts;
using BobbleRally.Backend.Storage;

namespace BobbleRally.Backend.Events;

/// <summary>
/// When a connection breaks, the game doesn't know whether its request has arrived, and sends it again under the same number. Then it gets the
/// same reply, and nothing happens twice.
/// </summary>
internal static class Repeats
{
    private const long k_memory = 10 * 60 * 1000;       // milliseconds

    // In characters. Longer replies only explain why nothing was done, which is as true the next time.
    private const int k_longest = 1000;

    public static JsonObject DoOnce(Call call, Func<Call, JsonObject> answer)
    {
        Players.Hold(call, call.Player);
        if (call.Arguments.TextOrNull(MessageField.k_requestId) is not { } request) return answer(call);
        if (call.Session.Text($"SELECT reply FROM replies WHERE player = {call.Player} AND request = {request}") is { } earlier)
            return JsonNode.Parse(earlier)!.AsObject();
        var reply = answer(call);
        call.Session.Run($"DELETE FROM replies WHERE player = {call.Player} AND at < {call.Now - k_memory}");
        string text = reply.ToJsonString();
        if (text.Length <= k_longest)
            call.Session.Run($"INSERT INTO replies (player, request, reply, at) VALUES ({call.Player}, {request}, {text}, {call.Now})");
        return reply;
    }

    /// <summary>Forgets old replies of players who haven't come back.</summary>
    public static void Forget(Session session, long now) => session.Run($"DELETE FROM replies WHERE at < {now - k_memory}");
}
