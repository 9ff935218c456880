/*
 * Maps the name of an event to the handler that answers it, and notes for each whether it changes
 * something. The table is built once from method references through Asks and Changes. A caller
 * looks up an Event and calls Answer, which runs the handler and wraps its result under the script
 * data key; handlers marked as changes go through Repeats.DoOnce on the way.
 */
using System.Text.Json.Nodes;

namespace BobbleRally.Backend.Events;

/// <summary>Everything that a logged-in player can ask by name.</summary>
internal static class EventTable
{
    /// <summary>
    /// Choose the wrapper by what a handler does, not by its name: k_dailyGetStatus is a change
    /// because it saves progress. A name entered twice raises no error; the later entry replaces
    /// the earlier one.
    /// </summary>
    public static IReadOnlyDictionary<string, Event> All { get; } = new Dictionary<string, Event>
    {
        [EventName.k_wakeUp] = Asks(Visits.WakeUp),
        [EventName.k_getServerTime] = Asks(Visits.GetServerTime),
        [EventName.k_getXPromoEvents] = Asks(Visits.GetXPromoEvents),
        [EventName.k_getHomeScreenStatus] = Asks(Visits.GetHomeScreenStatus),
        [EventName.k_setServerTrackedTimer] = Changes(Timers.Set),
        [EventName.k_getUserProfile] = Asks(Profiles.Get),
        [EventName.k_setUserProfile] = Changes(Profiles.Set),
        [EventName.k_getUserData] = Asks(PlayerData.Get),
        [EventName.k_setUserData] = Changes(PlayerData.Set),
        [EventName.k_updateUserData] = Changes(PlayerData.Update),
        [EventName.k_removePushRegistration] = Changes(PushTargets.Remove),
        [EventName.k_finishRace] = Changes(Runs.Finish),
        [EventName.k_getReplay] = Asks(Runs.GetReplay),
        [EventName.k_getLeaderboard] = Asks(Boards.Get),
        [EventName.k_removeMeFromLeaderboards] = Changes(Runs.Forget),
        [EventName.k_addFriend] = Changes(Friends.Add),
        [EventName.k_getMPStatus] = Changes(ChallengeList.Get),
        [EventName.k_getChallengers] = Asks(ChallengeList.GetRivals),
        [EventName.k_createChallenge] = Changes(ChallengeList.Create),
        [EventName.k_deleteChallenge] = Changes(ChallengeList.Delete),
        [EventName.k_getChallengeReplayInformation] = Asks(ChallengeRace.GetReplays),
        [EventName.k_startRace] = Changes(ChallengeRace.Start),
        [EventName.k_postChallengeResult] = Changes(ChallengeRace.Post),
        [EventName.k_progressChallenge] = Changes(ChallengeRace.Progress),
        [EventName.k_addRetries] = Changes(ChallengeRace.AddRetries),
        [EventName.k_dailyGetStatus] = Changes(DailyChallenge.GetStatus),
        [EventName.k_dailyGetReplay] = Asks(DailyChallenge.GetReplay),
        [EventName.k_dailyStartRace] = Changes(DailyChallenge.Start),
        [EventName.k_dailyProgressChallenge] = Changes(DailyChallenge.Report),
        [EventName.k_dailyIncreaseLives] = Changes(DailyChallenge.AddLives),
        [EventName.k_dailyDebugOperations] = Changes(DailyChallenge.Debug),
    };

    /// <summary>
    /// For handlers that may run again each time the same request arrives.
    /// </summary>
    private static Event Asks(Func<Call, JsonObject> answer) => new(answer, false);

    /// <summary>
    /// For handlers whose effect would add up when repeated, such as AddLives: sent twice with a
    /// count of 3, it would otherwise give 6 lives.
    /// </summary>
    private static Event Changes(Func<Call, JsonObject> answer) => new(answer, true);
}

/// <param name="IsChange">It does something, which mustn't happen twice.</param>
internal sealed record Event(Func<Call, JsonObject> Do, bool IsChange)
{
    /// <summary>
    /// Handlers return only their own fields; the envelope is added here, so they mustn't add it
    /// themselves.
    /// </summary>
    public JsonObject Answer(Call call) => new() { [MessageField.k_scriptData] = IsChange ? Repeats.DoOnce(call, Do) : Do(call) };
}
