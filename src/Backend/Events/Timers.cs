using System.Text.Json.Nodes;

namespace BobbleRally.Backend.Events;

/// <summary>When the gift, the chest and two offers are ready again. Players can set their own clocks, but not the service's.</summary>
internal static class Timers
{
    // They come back under other names than they are sent.
    private static readonly Dictionary<string, string> s_replyKeys = new()
    {
        [TimerField.k_gift] = TimerField.k_giftTime,
        [TimerField.k_stuntTracker] = TimerField.k_stuntTrackerTime,
        [TimerField.k_watch2Upgrade] = TimerField.k_watch2UpgradeTime,
        [TimerField.k_rewardPopup] = TimerField.k_rewardPopupTime,
    };

    public static JsonObject Set(Call call)
    {
        string timer = call.Arguments.Text(TimerField.k_timer);
        if (!s_replyKeys.ContainsKey(timer)) throw new Refusal($"There is no timer \"{timer}\".");
        long time = call.Arguments.Time(TimerField.k_time);
        call.Session.Run(
            $"""
            INSERT INTO timers (player, timer, time)
            VALUES ({call.Player}, {timer}, {time})
            ON CONFLICT (player, timer) DO UPDATE
            SET time = excluded.time
            """);
        return [];
    }

    public static void AddTo(JsonObject reply, Call call)
    {
        var timers = call.Session.All($"SELECT timer, time FROM timers WHERE player = {call.Player}", row => (Name: row.GetString(0), Time: row.GetInt64(1)));
        foreach (var (name, time) in timers) reply[s_replyKeys[name]] = Times.ToText(time);
    }
}
