/*
 * Routes a request by its class through two tables: one for log-ins, which need no player yet, and
 * one whose handlers find call.Player set. Events take a second step, by their key in EventTable.
 * Service.Do first asks IsQuestion, to choose between Ask and Run of the database, and calls
 * Answer inside that work, so a Refusal thrown here ends the work as well.
 */
using System.Text.Json.Nodes;
using BobbleRally.Backend.Accounts;
using BobbleRally.Backend.Events;

namespace BobbleRally.Backend;

/// <summary>Finds the answer to a request by its <see cref="RequestKind"/>.</summary>
internal static class Requests
{
    private static readonly Dictionary<string, Func<Call, JsonObject>> s_forAnybody = new()
    {
        [RequestKind.k_device] = Devices.LogIn,
        [RequestKind.k_facebook] = Identities.LogInWith(Identities.k_network),
        [RequestKind.k_gameCenter] = Identities.LogInWith(SystemId.k_gameCenter),
        [RequestKind.k_googlePlus] = Identities.LogInWith(SystemId.k_googlePlus),
        [RequestKind.k_googlePlay] = Identities.LogInWith(SystemId.k_googlePlay),
        [RequestKind.k_amazon] = Identities.LogInWith(SystemId.k_amazon),
        [RequestKind.k_registration] = Passwords.Register,
        [RequestKind.k_password] = Passwords.LogIn,
    };

    /// <summary>
    /// A kind that is also in s_forAnybody would never be found here, since Answer looks there
    /// first.
    /// </summary>
    private static readonly Dictionary<string, Func<Call, JsonObject>> s_forPlayers = new()
    {
        [RequestKind.k_event] = AnswerEvent,
        [RequestKind.k_pushRegistration] = PushTargets.Register,
        [RequestKind.k_socialDisconnect] = Identities.Unlink,
        [RequestKind.k_socialStatus] = Identities.Status,
        [RequestKind.k_gameFriends] = Friends.List,
        [RequestKind.k_accountDetails] = Players.Describe,
        [RequestKind.k_property] = Configuration.Get,
    };

    /// <summary>Whether the request changes nothing.</summary>
    public static bool IsQuestion(Arguments arguments) =>
        arguments.Text(MessageField.k_class) == RequestKind.k_event
        && EventTable.All.GetValueOrDefault(arguments.Text(MessageField.k_eventKey)) is { IsChange: false };

    public static JsonObject Answer(Call call)
    {
        string kind = call.Arguments.Text(MessageField.k_class);
        if (s_forAnybody.TryGetValue(kind, out var logIn)) return logIn(call);
        if (!s_forPlayers.TryGetValue(kind, out var answer)) throw new Refusal($"There is no request \"{kind}\".");
        // Has to come before the handler. Service.Do also reads it afterwards and, unless it is
        // empty, keeps it on the line.
        call.Player = Players.Current(call);
        return answer(call);
    }

    private static JsonObject AnswerEvent(Call call)
    {
        string name = call.Arguments.Text(MessageField.k_eventKey);
        // An event whose Answer writes needs IsChange to be true, or IsQuestion sends it through
        // Ask, which is for work that changes nothing.
        return EventTable.All.TryGetValue(name, out var answer) ? answer.Answer(call) : throw new Refusal($"There is no event \"{name}\".");
    }
}
