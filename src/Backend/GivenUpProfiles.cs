using System.Text.Json.Nodes;
using BobbleRally.Backend.Storage;

namespace BobbleRally.Backend;

/// <summary>A player who had to choose between two saved games may later miss the other one. It is kept for that.</summary>
public static class GivenUpProfiles
{
    // Older games take the next version for their own last save. This one is too high for that, so they ask the player.
    private const int k_versionsAhead = 2;

    private sealed record Saved(string Player, long Version, string Document, string GivenUp);

    /// <summary>The one that was given up changes places with the player's present one. The game finds that out, and lets the player choose again.</summary>
    /// <returns>False when there is none.</returns>
    public static Task<bool> Offer(Database database, string friendCode) => database.Run(session =>
    {
        var saved = session.First(
            $"""
            SELECT players.id, version, profiles.document, given_up_profiles.document
            FROM players
            JOIN profiles ON profiles.player = id
            JOIN given_up_profiles ON given_up_profiles.player = id
            WHERE friend_code = {friendCode.ToUpperInvariant()}
            """,
            row => new Saved(row.GetString(0), row.GetInt64(1), row.GetString(2), row.GetString(3)));
        if (saved == null) return false;
        long version = saved.Version + k_versionsAhead;
        var document = JsonNode.Parse(saved.GivenUp)!;
        document[ProfileField.k_version] = version;
        session.Run($"UPDATE profiles SET version = {version}, device = '', document = {document.ToJsonString()} WHERE player = {saved.Player}");
        session.Run($"UPDATE given_up_profiles SET document = {saved.Document} WHERE player = {saved.Player}");
        return true;
    });
}
