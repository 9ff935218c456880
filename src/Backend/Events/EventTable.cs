using System.Text.Json.Nodes;
using BobbleRally.Backend.Accounts;

namespace BobbleRally.Backend.Events;

/// <summary>Everything that a logged-in player can ask by name.</summary>
internal static class EventTable
{
    public static IReadOnlyDictionary<string, Event> All { get; } = new Dictionary<string, Event>
    {
        ["WakeUp"] = Asks(Visits.WakeUp),
        ["GetServerTime"] = Asks(Visits.GetServerTime),
        ["GetXPromoEvents"] = Asks(Visits.GetXPromoEvents),
        ["GetHomeScreenStatus"] = Asks(Visits.GetHomeScreenStatus),
        ["SetServerTrackedTimer"] = Changes(Timers.Set),
        ["GetUserProfile"] = Asks(Profiles.Get),
        ["SetUserProfile"] = Changes(Profiles.Set),
        ["GetUserData"] = Asks(PlayerData.Get),
        ["SetUserData"] = Changes(PlayerData.Set),
        ["UpdateUserData"] = Changes(PlayerData.Update),
        ["RemovePushRegistration"] = Changes(PushTargets.Remove),
        ["FinishRace"] = Changes(Runs.Finish),
        ["GetReplay"] = Asks(Runs.GetReplay),
        ["GetLeaderboard"] = Asks(Boards.Get),
        ["RemoveMeFromLeaderboards"] = Changes(Runs.Forget),
        ["AddFriend"] = Changes(Friends.Add),
        ["GetMPStatus"] = Changes(ChallengeList.Get),
        ["GetChallengers"] = Asks(ChallengeList.GetRivals),
        ["CreateChallenge"] = Changes(ChallengeList.Create),
        ["DeleteChallenge"] = Changes(ChallengeList.Delete),
        ["GetChallengeReplayInformation"] = Asks(ChallengeRace.GetReplays),
        ["StartRace"] = Changes(ChallengeRace.Start),
        ["PostChallengeResult"] = Changes(ChallengeRace.Post),
        ["ProgressChallenge"] = Changes(ChallengeRace.Progress),
        ["AddRetries"] = Changes(ChallengeRace.AddRetries),
        ["DCGetStatus"] = Changes(DailyChallenge.GetStatus),
        ["DCGetReplay"] = Asks(DailyChallenge.GetReplay),
        ["DCStartRace"] = Changes(DailyChallenge.Start),
        ["DCProgressChallenge"] = Changes(DailyChallenge.Report),
        ["DCIncreaseLives"] = Changes(DailyChallenge.AddLives),
        ["DCDebugOperations"] = Changes(DailyChallenge.Debug),
    };

    private static Event Asks(Func<Call, JsonObject> answer) => new(answer, false);

    private static Event Changes(Func<Call, JsonObject> answer) => new(answer, true);
}

/// <param name="IsChange">It does something, which mustn't happen twice.</param>
internal sealed record Event(Func<Call, JsonObject> Do, bool IsChange)
{
    public JsonObject Answer(Call call) => new() { ["scriptData"] = IsChange ? Repeats.DoOnce(call, Do) : Do(call) };
}
