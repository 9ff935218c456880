using System.Text.Json.Nodes;

namespace BobbleRally.Backend.Accounts;

/// <summary>
/// Games used to log in by telling their secret itself, so anybody on the way could hear it. Later ones signed, but not where they had found the
/// service. They get no further than to the question whether the service still understands them: then they ask their player to get the new version.
/// </summary>
internal static class OlderGames
{
    private const string k_nobody = "nobody";
    private const string k_advice = "This version of the game is too old for the online service. Please get the new one.";

    public static bool IsLogIn(Arguments arguments) => arguments.TextOrNull(LogInField.k_deviceKey) != null
        || arguments.TextOrNull(LogInField.k_signedRiddle) != null && arguments.TextOrNull(LogInField.k_signedPlace) == null;

    /// <summary>These games only go on after a log-in that has worked, and forget the boards that they know when its player isn't the same.</summary>
    public static JsonObject LogIn(Call call)
    {
        call.Line.IsOfOlderGame = true;
        // Nothing is proven, so no news come. But a line without any player would soon end, and the game would begin another one with its secret.
        call.Player = k_nobody;
        return new()
        {
            [PlayerField.k_userId] = Identities.Find(call, Devices.k_provider, Devices.Name(call, KeyOf(call.Arguments))) ?? k_nobody,
            [LogInField.k_newPlayer] = false,
            [MessageField.k_secret] = "none",
            [MessageField.k_message] = k_advice,
        };
    }

    public static JsonObject Answer(Call call) => call.Arguments.TextOrNull(MessageField.k_eventKey) == EventName.k_wakeUp
        ? new() { [MessageField.k_scriptData] = new JsonObject { [VisitField.k_validClientVersion] = false } }
        : throw new Refusal(k_advice);

    private static string KeyOf(Arguments arguments)
    {
        if (arguments.TextOrNull(LogInField.k_deviceKey) is not { } secret) return arguments.Text(LogInField.k_publicKey);
        using var identity = new DeviceIdentity(secret);
        return identity.PublicKey;
    }
}
