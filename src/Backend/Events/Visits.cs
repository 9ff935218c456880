using System.Globalization;
using System.Text.Json.Nodes;

namespace BobbleRally.Backend.Events;

/// <summary>What a game asks when its player arrives, and when it shows the home screen.</summary>
internal static class Visits
{
    private const string k_version = "1.0.0", k_oldestVersion = "OldestVersion";

    public static JsonObject WakeUp(Call call)
    {
        int version = call.Arguments.Part("clientInformation").Int("version", 0, int.MaxValue);
        var reply = new JsonObject
        {
            ["validClientVersion"] = version >= OldestVersion(call),
            ["friendCode"] = call.Session.Text($"SELECT friend_code FROM players WHERE id = {call.Player}"),
            ["serverVersion"] = k_version,
        };
        Timers.AddTo(reply, call);
        return reply;
    }

    public static JsonObject GetServerTime(Call call) => new() { ["serverTime"] = Times.ToText(call.Now) };

    public static JsonObject GetXPromoEvents(Call call) => new() { ["events"] = new JsonArray() };

    public static JsonObject GetHomeScreenStatus(Call call) => new()
    {
        ["dailyChallenge"] = DailyChallenge.Summarise(call),
        ["multiPlayer"] = ChallengeList.Summarise(call),
    };

    private static int OldestVersion(Call call) =>
        int.TryParse(call.Session.Text($"SELECT value FROM config WHERE name = {k_oldestVersion}"), CultureInfo.InvariantCulture, out int version) ? version
            : 0;
}
