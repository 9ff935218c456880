using System.Text.Json.Nodes;
using BobbleRally.Backend.Accounts;

namespace BobbleRally.Backend.Events;

/// <summary>
/// When a connection breaks, a player doesn't know whether his request has arrived, and sends it again under the same number. Then he
/// gets the same reply, and nothing happens twice.
/// </summary>
internal static class Repeats
{
    private const long k_memory = 60 * 60 * 1000;       // milliseconds

    public static JsonObject DoOnce(Call call, Func<Call, JsonObject> answer)
    {
        Players.Hold(call, call.Player);
        if (call.Arguments.TextOrNull("requestId") is not { } request) return answer(call);
        if (call.Session.Text($"SELECT reply FROM replies WHERE player = {call.Player} AND request = {request}") is { } earlier)
            return JsonNode.Parse(earlier)!.AsObject();
        var reply = answer(call);
        call.Session.Run($"DELETE FROM replies WHERE player = {call.Player} AND at < {call.Now - k_memory}");
        call.Session.Run($"INSERT INTO replies (player, request, reply, at) VALUES ({call.Player}, {request}, {reply.ToJsonString()}, {call.Now})");
        return reply;
    }
}
