using System.Text.Json.Nodes;

namespace BobbleRally.Backend.Accounts;

/// <summary>
/// Games used to log in by telling their secret itself, so anybody on the way could hear it. They get no further than to the question whether the
/// service still understands them: then they ask their player to get the new version.
/// </summary>
internal static class OlderGames
{
    private const string k_advice = "This version of the game is too old for the online service. Please get the new one.";

    public static bool IsLogIn(Arguments arguments) => arguments.TextOrNull(LogInField.k_deviceKey) != null;

    /// <summary>These games only go on after a log-in that has worked, and forget the boards that they know when its player isn't the same.</summary>
    public static JsonObject LogIn(Call call)
    {
        call.Line.IsOfOlderGame = true;
        using var identity = new DeviceIdentity(call.Arguments.Text(LogInField.k_deviceKey));
        // A line without a player would soon end, and the game would begin another one with its secret.
        call.Player = Identities.Find(call, Devices.k_provider, Devices.Name(call, identity.PublicKey)) ?? "nobody";
        return new()
        {
            [PlayerField.k_userId] = call.Player,
            [LogInField.k_newPlayer] = false,
            [MessageField.k_secret] = "none",
            [MessageField.k_message] = k_advice,
        };
    }

    public static JsonObject Answer(Call call) => call.Arguments.TextOrNull(MessageField.k_eventKey) == EventName.k_wakeUp
        ? new() { [MessageField.k_scriptData] = new JsonObject { [VisitField.k_validClientVersion] = false } }
        : throw new Refusal(k_advice);
}
