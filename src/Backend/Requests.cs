using System.Text.Json.Nodes;
using BobbleRally.Backend.Accounts;
using BobbleRally.Backend.Events;

namespace BobbleRally.Backend;

/// <summary>The kinds of requests, by their "@class". Most of what a game asks is an event, which has a name of its own.</summary>
internal static class Requests
{
    public const string k_registration = ".RegistrationRequest", k_password = ".AuthenticationRequest";

    private const string k_event = ".LogEventRequest";

    private static readonly Dictionary<string, Func<Call, JsonObject>> s_forAnybody = new()
    {
        [".DeviceAuthenticationRequest"] = Identities.LogInDevice,
        [".FacebookConnectRequest"] = Identities.LogInWith(Identities.k_network),
        [".GameCenterConnectRequest"] = Identities.LogInWith("GC"),
        [".GooglePlusConnectRequest"] = Identities.LogInWith("GP"),
        [".GooglePlayConnectRequest"] = Identities.LogInWith("GY"),
        [".AmazonConnectRequest"] = Identities.LogInWith("AM"),
        [k_registration] = Passwords.Register,
        [k_password] = Passwords.LogIn,
    };

    private static readonly Dictionary<string, Func<Call, JsonObject>> s_forPlayers = new()
    {
        [k_event] = AnswerEvent,
        [".PushRegistrationRequest"] = PushTargets.Register,
        [".SocialDisconnectRequest"] = Identities.Unlink,
        [".SocialStatusRequest"] = Identities.Status,
        [".ListGameFriendsRequest"] = Friends.List,
        [".AccountDetailsRequest"] = Players.Describe,
        [".GetPropertyRequest"] = Configuration.Get,
    };

    /// <summary>It changes nothing.</summary>
    public static bool IsQuestion(Arguments arguments) =>
        arguments.Text("@class") == k_event && EventTable.All.GetValueOrDefault(arguments.Text("eventKey")) is { IsChange: false };

    public static JsonObject Answer(Call call)
    {
        string kind = call.Arguments.Text("@class");
        if (s_forAnybody.TryGetValue(kind, out var logIn)) return logIn(call);
        if (!s_forPlayers.TryGetValue(kind, out var answer)) throw new Refusal($"There is no request \"{kind}\".");
        call.Player = Secrets.Owner(call);
        return answer(call);
    }

    private static JsonObject AnswerEvent(Call call)
    {
        string name = call.Arguments.Text("eventKey");
        return EventTable.All.TryGetValue(name, out var answer) ? answer.Answer(call) : throw new Refusal($"There is no event \"{name}\".");
    }
}
