using System.Text.Json.Nodes;
using BobbleRally.Backend.Accounts;
using BobbleRally.Backend.Duels;

namespace BobbleRally.Backend.Events;

/// <summary>The player's duels, and how they begin and end.</summary>
internal static class ChallengeList
{
    /// <summary>Each win brings coins, so players can't begin as many duels as they like.</summary>
    private const int k_most = 10;

    // When a game asks for a new duel so soon after it has got one, it hasn't heard the answer.
    private const long k_moment = 20_000;       // milliseconds

    // How many of the duels that wait for an opponent are looked at.
    private const int k_mostOpen = 50;

    public static JsonObject Get(Call call)
    {
        foreach (var duel in DuelTable.Of(call.Session, call.Player).Where(duel => IsLeftAlone(call, duel))) call.HousePlayers.Join(duel);
        string? taken = call.Arguments.IntOr(DuelField.k_acceptChallenge, 0) == 1 ? TakeProposal(call) : null;
        var reply = new JsonObject
        {
            [DuelField.k_challenges] = new JsonArray([.. DescribeAll(call)]),
            [PlayerField.k_friendCode] = call.Session.Text($"SELECT friend_code FROM players WHERE id = {call.Player}"),
        };
        if (taken != null) reply[DuelField.k_takenChallengeId] = taken;
        return reply;
    }

    /// <summary>Whom the player can challenge: friends, and house players.</summary>
    public static JsonObject GetRivals(Call call)
    {
        var rivals = call.Session.All(
            $"""
            SELECT id, name, avatar, (SELECT MIN(external) FROM identities WHERE provider = {Identities.k_network} AND player = id)
            FROM players
            WHERE is_house = 1 OR id IN (SELECT friend FROM friends WHERE player = {call.Player})
            ORDER BY is_house, (SELECT is_guest FROM friends WHERE player = {call.Player} AND friend = id), name
            """,
            row => new JsonObject
            {
                [DuelField.k_opponentName] = row.GetString(1),
                [DuelField.k_opponentId] = row.GetString(0),
                [PlayerField.k_fbid] = row.IsDBNull(3) ? "" : row.GetString(3),
                [PlayerField.k_gpid] = "",
                [PlayerField.k_avatarId] = row.GetInt64(2),
            });
        return new() { [DuelField.k_challengers] = new JsonArray([.. rivals]) };
    }

    public static JsonObject Create(Call call)
    {
        string? opponent = call.Arguments.TextOrNull(DuelField.k_opponentId) is { Length: > 0 } id ? id : null;
        // Others may be beginning a duel with the same player, or he is just sending this one away.
        if (opponent != null && !HousePlayers.Has(opponent)) Players.HoldOther(call.Session, opponent);
        if (opponent != null && !IsRival(call, opponent)) throw new Refusal("There is no such friend.", RefusalCode.k_isNoRival);
        var duel = FindUntouched(call, opponent);
        if (duel == null)
        {
            if (HasMost(call)) throw new Refusal("This player has begun too many duels already.", RefusalCode.k_hasMostDuels);
            if (opponent != null) Invitations.Announce(call, opponent);
            duel = (opponent == null ? TakeOpen(call) : null) ?? Begin(call, opponent);
        }
        if (opponent != null && Friends.IsGuest(call, opponent, of: call.Player)) Friends.AskFor(call, opponent);
        return new() { [DuelField.k_challengeStatus] = ChallengeRecord.Describe(call, duel) };
    }

    /// <summary>Ends one duel, or without an id all of them. Who declines the invitation of a guest sends him away, and all his duels go, too.</summary>
    public static JsonObject Delete(Call call)
    {
        string? id = call.Arguments.TextOrNull(DuelField.k_challengeId);
        var all = DuelTable.Of(call.Session, call.Player);
        var unwanted = all.FindAll(duel => string.IsNullOrEmpty(id) || duel.Id == id);
        var invitations = Invitations.Of(call, call.Player);
        var guests = unwanted.Where(duel => invitations.Contains(duel.Id)).Select(duel => duel.Creator).ToHashSet();
        foreach (string guest in guests) Friends.SendAway(call, guest);
        foreach (var listed in all.Where(duel => unwanted.Contains(duel) || guests.Contains(duel.Creator)))
            if (DuelTable.Hold(call.Session, listed.Id) is { } duel) Rounds.End(call.Session, duel, call.Player);
        return [];
    }

    /// <summary>What the home screen shows.</summary>
    public static JsonObject Summarise(Call call)
    {
        var duels = DuelTable.Of(call.Session, call.Player);
        var summary = new JsonObject { [DuelField.k_flagCount] = duels.Count(duel => duel.Opponent != null && duel.StateOf(call.Player) != DuelState.Waiting) };
        // There is always a house player for a first duel.
        if (duels.Count == 0) summary[DuelField.k_proposalPresent] = true;
        return summary;
    }

    private static IEnumerable<JsonObject> DescribeAll(Call call)
    {
        var invitations = Invitations.Of(call, call.Player);
        foreach (var duel in DuelTable.Of(call.Session, call.Player).OrderBy(duel => invitations.Contains(duel.Id)))
        {
            var record = ChallengeRecord.Describe(call, duel);
            if (invitations.Contains(duel.Id)) record[DuelField.k_isInvitation] = true;
            yield return record;
        }
    }

    // Games throw away what has no opponent yet, even with a run that only waits to be sent.
    private static bool IsLeftAlone(Call call, Duel duel) =>
        duel.Opponent == null && duel.StateOf(call.Player) == DuelState.Create && DuelTable.FindLeg(call.Session, duel, duel.Round, call.Player).Attempts > 0;

    private static bool IsRival(Call call, string player) => call.Session.Any(
        $"SELECT 1 FROM players WHERE id = {player} AND (is_house = 1 OR id IN (SELECT friend FROM friends WHERE player = {call.Player}))");

    // Duels that others have begun with the player don't count: with them, anybody could keep the player from beginning one.
    private static bool HasMost(Call call) =>
        call.Session.Sum($"SELECT COUNT(*) FROM duels WHERE creator = {call.Player} OR (opponent = {call.Player} AND is_taken = 1)") >= k_most;

    /// <summary>A new duel in which the player hasn't driven yet. A game that hasn't heard the answer asks again, and mustn't get a second duel.</summary>
    private static Duel? FindUntouched(Call call, string? opponent)
    {
        var duels = DuelTable.Of(call.Session, call.Player)
            .Where(duel => duel.Round == 1 && DuelTable.FindLeg(call.Session, duel, 1, call.Player).Attempts == 0);
        return duels.FirstOrDefault(duel => duel.StateOf(call.Player) switch
        {
            DuelState.Create => duel.Opponent == opponent,
            DuelState.Respond => opponent == null && call.Session.Any($"SELECT 1 FROM duels WHERE id = {duel.Id} AND due > {call.Rounds.Patience - k_moment}"),
            _ => false,
        });
    }

    private static Duel Begin(Call call, string? opponent)
    {
        var duel = new Duel(Secrets.Random(), StageChoice.For(call, opponent), call.Player, opponent);
        DuelTable.Add(call.Session, duel, call.Now, call.Rounds.Patience);
        return duel;
    }

    /// <summary>Takes another player's duel that still has no opponent.</summary>
    private static Duel? TakeOpen(Call call)
    {
        foreach (string id in FindOpen(call))
        {
            // Another player may have taken it since it was found.
            if (DuelTable.Hold(call.Session, id) is not { Opponent: null } duel) continue;
            call.Session.Run($"UPDATE duels SET is_taken = 1 WHERE id = {id}");
            Rounds.Tell(call.Session, duel.Creator);
            return call.Rounds.Save(duel with { Opponent = call.Player });
        }
        return null;
    }

    private static IEnumerable<string> FindOpen(Call call)
    {
        var stages = StageChoice.OpenTo(call, call.Player);
        return call.Session.All(
            $"SELECT id, stage FROM duels WHERE opponent IS NULL AND is_answering = 1 AND creator <> {call.Player} ORDER BY created LIMIT {k_mostOpen}",
            row => (Id: row.GetString(0), Stage: row.GetString(1))).Where(duel => stages.Contains(duel.Stage)).Select(duel => duel.Id);
    }

    // When the player has duels already, the game asks again because it hasn't heard which one it was.
    private static string? TakeProposal(Call call)
    {
        var duels = DuelTable.Of(call.Session, call.Player);
        return duels.Count == 0 ? (TakeOpen(call) ?? call.HousePlayers.Challenge(call.Player, StageChoice.For(call, null))).Id
            : duels.Find(duel => duel.Opponent == call.Player && duel.Round == 1)?.Id;
    }
}
