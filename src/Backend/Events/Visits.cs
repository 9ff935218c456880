/*
 * Answers what a game asks on arrival and for its home screen. Waking up compares the client's
 * version with a minimum from the config table, then has Timers add the player's stored times to
 * the same reply. The home screen's status only joins the summaries of the daily challenge and the
 * challenge list.
 */
using System.Globalization;
using System.Text.Json.Nodes;

namespace BobbleRally.Backend.Events;

/// <summary>What a game asks when its player arrives, and when it shows the home screen.</summary>
internal static class Visits
{
    private const string k_version = "1.0.0", k_oldestVersion = "OldestVersion";

    public static JsonObject WakeUp(Call call)
    {
        int version = call.Arguments.Part(VisitField.k_clientInformation).Int(VisitField.k_version, 0, int.MaxValue);
        var reply = new JsonObject
        {
            [VisitField.k_validClientVersion] = version >= OldestVersion(call),
            [PlayerField.k_friendCode] = call.Session.Text($"SELECT friend_code FROM players WHERE id = {call.Player}"),
            [VisitField.k_serverVersion] = k_version,
        };
        Timers.AddTo(reply, call);
        return reply;
    }

    public static JsonObject GetServerTime(Call call) => new() { [VisitField.k_serverTime] = Times.ToText(call.Now) };

    public static JsonObject GetXPromoEvents(Call call) => new() { [VisitField.k_events] = new JsonArray() };

    public static JsonObject GetHomeScreenStatus(Call call) => new()
    {
        [VisitField.k_dailyChallenge] = DailyChallenge.Summarise(call),
        [VisitField.k_multiPlayer] = ChallengeList.Summarise(call),
    };

    /// <summary>
    /// Without a readable number in the config the minimum is 0, so no version from 0 up is turned
    /// down.
    /// </summary>
    private static int OldestVersion(Call call) =>
        int.TryParse(call.Session.Text($"SELECT value FROM config WHERE name = {k_oldestVersion}"), CultureInfo.InvariantCulture, out int version) ? version
            : 0;
}
