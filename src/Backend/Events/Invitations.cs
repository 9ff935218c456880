using BobbleRally.Backend.Duels;

namespace BobbleRally.Backend.Events;

/// <summary>
/// Duels that guests have begun and the player hasn't driven in. They stand behind his own. Each guest has one, and there is room for a class with
/// its stragglers, but not for everybody who may know a code.
/// </summary>
internal static class Invitations
{
    private const int k_most = 50;

    // When there is no more room, a guest who hasn't driven after so long loses his place; one who has driven waits for the player, who may not
    // come every day. In milliseconds.
    private const long k_patience = 10 * 60 * 1000, k_extraPatience = 24 * 60 * 60 * 1000;

    /// <summary>The ids of these duels. The first one is the first to lose its place.</summary>
    public static List<string> Of(Call call, string player) => call.Session.All(
        $"""
        SELECT id
        FROM duels JOIN friends ON friends.player = opponent AND friend = creator AND is_guest = 1
        WHERE opponent = {player} AND round = 1 AND is_taken = 0
            AND NOT EXISTS (SELECT 1 FROM legs WHERE duel = id AND legs.round = 1 AND legs.player = opponent)
        ORDER BY due + is_answering * {k_extraPatience}
        """,
        row => row.GetString(0));

    /// <summary>The player is about to begin a duel with somebody whose code he knows. Friends always may.</summary>
    public static void Announce(Call call, string opponent)
    {
        if (HousePlayers.Has(opponent) || Friends.Has(call, opponent, call.Player)) return;
        if (DuelTable.Of(call.Session, call.Player).Exists(duel => duel.Other(call.Player) == opponent))
            throw new Refusal("Guests have one duel at a time.", RefusalCode.k_hasDuel);
        // Others may have taken his place meanwhile.
        Friends.Visit(call, opponent);
        var waiting = Of(call, opponent);
        var first = waiting.Count < k_most ? null : DuelTable.Hold(call.Session, waiting[0]);
        bool hasRoom = waiting.Count < k_most || first != null && HasRested(call, first);
        if (!hasRoom || call.Line.Allowance?.TakeGuest(opponent) == false)
            throw new Refusal("The other one has to answer earlier duels first.", RefusalCode.k_hasNoRoom);
        if (first != null) Rounds.End(call.Session, first, by: null);
    }

    private static bool HasRested(Call call, Duel duel) => call.Session.Any(
        $"SELECT 1 FROM duels WHERE id = {duel.Id} AND due + is_answering * {k_extraPatience} < {call.Rounds.Patience - k_patience}");
}
