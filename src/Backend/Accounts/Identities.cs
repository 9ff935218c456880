/*
 * Ties accounts from outside to players: a row in the identities table leads from a provider and
 * its external id to one player. A log-in with a network has its proof verified, looks up who owns
 * the account, refuses or allows a switch, links the account if nobody owns it, and ends in
 * Players.Welcome, which sets the call's player. Devices uses the same Find and Link for machines,
 * under a provider that Unlink and Status leave alone.
 */
using System.Text.Json.Nodes;
using BobbleRally.Backend.Events;

namespace BobbleRally.Backend.Accounts;

/// <summary>By what a player is known again: a machine, or an account in a social network.</summary>
internal static class Identities
{
    /// <summary>The social network in which players see each other's pictures.</summary>
    public const string k_network = SystemId.k_facebook;

    private const int k_longestProof = 4000;

    // What each network gives its members to show elsewhere.
    private static readonly string[] s_proofs = [LogInField.k_accessToken, LogInField.k_code, LogInField.k_signature];

    /// <param name="provider">A <see cref="SystemId"/>.</param>
    public static Func<Call, JsonObject> LogInWith(string provider) => call => LogInSocial(call, provider);

    private static JsonObject LogInSocial(Call call, string provider)
    {
        // The first proof present counts, in the order of s_proofs. Later ones aren't even read,
        // so they can't help when the first one fails.
        string? proof = s_proofs.Select(name => call.Arguments.TextOrNull(name, k_longestProof)).FirstOrDefault(text => text != null);
        var account = (proof == null ? null : call.Networks.Verify(provider, proof)) ?? throw new Refusal("This account couldn't be confirmed.");
        string? current = Players.CurrentOrNull(call), owner = Find(call, provider, account.Id);
        // Refused before anything is written, so both players stay as they were.
        if (owner != null && current != null && current != owner && !MaySwitch(call)) throw OtherPlayer(call, owner);
        // Only matters while the account has no owner. Example: the current player already has
        // account 7 and now shows account 8, so mayLink is false and Join creates a second player
        // for 8.
        bool mayLink = current != null && !call.Arguments.Flag(LogInField.k_doNotLinkToCurrentPlayer) && !HasAccount(call, provider, current);
        string player = owner ?? Join(call, provider, account, mayLink ? current : null);
        if (call.Arguments.Flag(LogInField.k_syncDisplayName)) Players.Rename(call, player, account.Name);
        // Friends who have no player here are skipped. They get their chance when they log in
        // themselves, if their own list names this account.
        foreach (string friend in account.Friends)
            if (Find(call, provider, friend) is { } known) Friends.Join(call, player, known);
        // New only if Join created the player: an account linked to the current player leaves both
        // ids equal, and that gives false.
        return Players.Welcome(call, player, isNew: owner == null && player != current);
    }

    /// <summary>A player has one account in each network. A second one belongs to somebody else on the same machine.</summary>
    private static bool HasAccount(Call call, string provider, string player) =>
        call.Session.Any($"SELECT 1 FROM identities WHERE provider = {provider} AND player = {player}");

    /// <summary>Adds the player's account in the social network, if there is one, to what friends are told.</summary>
    public static JsonObject Name(string? account, JsonObject player)
    {
        if (account != null) player[PlayerField.k_fbid] = account;
        return player;
    }

    public static JsonObject Unlink(Call call)
    {
        string provider = call.Arguments.Text(AccountField.k_systemId);
        // The machine's own row stays, as without it the next log-in from there would create
        // another player. Such a request changes nothing, but gets the same empty answer.
        if (provider != Devices.k_provider) call.Session.Run($"DELETE FROM identities WHERE provider = {provider} AND player = {call.Player}");
        return [];
    }

    /// <summary>
    /// A network that isn't linked is missing from the list, rather than listed as inactive.
    /// </summary>
    public static JsonObject Status(Call call)
    {
        var linked = call.Session.All($"SELECT provider FROM identities WHERE player = {call.Player} AND provider <> {Devices.k_provider} ORDER BY provider",
            row => row.GetString(0));
        var statuses = linked.Select(provider => new JsonObject { [AccountField.k_systemId] = provider, [AccountField.k_active] = true });
        return new() { [AccountField.k_statuses] = new JsonArray([.. statuses]) };
    }

    /// <summary>
    /// If both flags are set, the error wins.
    /// </summary>
    private static bool MaySwitch(Call call) => call.Arguments.Flag(LogInField.k_switchIfPossible) && !call.Arguments.Flag(LogInField.k_errorOnSwitch);

    private static string Join(Call call, string provider, SocialAccount account, string? current)
    {
        string player = current ?? Players.Create(call, account.Name);
        Link(call, provider, account.Id, player);
        return player;
    }

    private static Refusal OtherPlayer(Call call, string owner) => new("The account belongs to another player.", details: new JsonObject
    {
        [LogInField.k_switchSummary] = new JsonObject
        {
            [PlayerField.k_id] = owner,
            [PlayerField.k_displayName] = call.Session.Text($"SELECT name FROM players WHERE id = {owner}"),
            [PlayerField.k_online] = Players.IsHere(call, call.Session.Sum($"SELECT seen FROM players WHERE id = {owner}")),
            [PlayerField.k_achievements] = new JsonArray(),
        },
    });

    /// <summary>
    /// Null when no player is linked to this account.
    /// </summary>
    public static string? Find(Call call, string provider, string external) =>
        call.Session.Text($"SELECT player FROM identities WHERE provider = {provider} AND external = {external}");

    /// <summary>
    /// Doesn't look for an existing row: callers ask Find first, and link only when it gives null.
    /// </summary>
    public static void Link(Call call, string provider, string external, string player) =>
        call.Session.Run($"INSERT INTO identities (provider, external, player) VALUES ({provider}, {external}, {player})");
}
