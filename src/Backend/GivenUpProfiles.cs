using System.Text.Json.Nodes;
using BobbleRally.Backend.Storage;

namespace BobbleRally.Backend;

/// <summary>Who has had to choose between two saved games may find out that he meant the other.</summary>
public static class GivenUpProfiles
{
    // No game can think that it is its own next save, so each asks its player.
    private const int k_versionsAhead = 2;

    private sealed record Saved(string Player, long Version, string Document, string GivenUp);

    /// <summary>It changes places with the saved game that he has now. His game finds that out, and lets him choose again.</summary>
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
