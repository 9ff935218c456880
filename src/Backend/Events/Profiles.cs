using System.Text.Json;
using System.Text.Json.Nodes;

namespace BobbleRally.Backend.Events;

/// <summary>The player's saved game, as one document with a version. Only a game that knows the newest version may write the next one.</summary>
internal static class Profiles
{
    private sealed record Profile(long Version, string Device, string Document);

    public static JsonObject Get(Call call) => new() { [ProfileField.k_userProfile] = Find(call) is { } profile ? JsonNode.Parse(profile.Document) : null };

    public static JsonObject Set(Call call)
    {
        var document = call.Arguments.Object(ProfileField.k_userProfile);
        var fields = new Arguments(document);
        long version = (long)fields.Number(ProfileField.k_version, 0, int.MaxValue);
        string device = fields.TextOrNull(ProfileField.k_device) ?? "";
        var stored = Find(call);
        if (stored != null && !IsNext(stored, version, device))
            return new() { [Outcome.k_result] = Outcome.k_sync, [ProfileField.k_currentProfile] = JsonNode.Parse(stored.Document) };
        if (stored != null && call.Arguments.Flag(ProfileField.k_keepOther)) KeepOther(call, stored.Document);
        string text = document.ToJsonString(), givenUp = call.Arguments.ObjectOrNull(ProfileField.k_givenUp)?.ToJsonString() ?? "";
        call.MakeRoom(text.Length + givenUp.Length - (stored?.Document.Length ?? 0));
        if (givenUp != "") KeepOther(call, givenUp);
        Keep(call, new Profile(version, device, text));
        TakeFace(call, document);
        TakeSets(call, document);
        return new() { [Outcome.k_result] = Outcome.k_success };
    }

    // The same version from the same device: the game hasn't heard that it was saved, and sends it again.
    private static bool IsNext(Profile stored, long version, string device) =>
        version == stored.Version + 1 || (version == stored.Version && device == stored.Device);

    private static Profile? Find(Call call) => call.Session.First(
        $"SELECT version, device, document FROM profiles WHERE player = {call.Player}",
        row => new Profile(row.GetInt64(0), row.GetString(1), row.GetString(2)));

    private static void Keep(Call call, Profile profile) => call.Session.Run(
        $"""
        INSERT INTO profiles (player, version, device, document)
        VALUES ({call.Player}, {profile.Version}, {profile.Device}, {profile.Document})
        ON CONFLICT (player) DO UPDATE
        SET version = excluded.version, device = excluded.device, document = excluded.document
        """);

    // The player has chosen between two, and may later miss the other one.
    private static void KeepOther(Call call, string document) => call.Session.Run(
        $"""
        INSERT INTO given_up_profiles (player, at, document)
        VALUES ({call.Player}, {call.Now}, {document})
        ON CONFLICT (player) DO UPDATE
        SET at = excluded.at, document = excluded.document
        """);

    // Prizes of the day are for vehicles that the player can have, and duels are held in sets that both players have opened for them.
    private static void TakeSets(Call call, JsonObject document)
    {
        if (Mask(document, "iVehicleSets") is { } open) call.Session.Run($"UPDATE players SET open_sets = {open} WHERE id = {call.Player}");
        if (Mask(document, "iMatchmakeVehicleSets") is { } forDuels) call.Session.Run($"UPDATE players SET duel_sets = {forDuels} WHERE id = {call.Player}");
    }

    private static long? Mask(JsonObject document, string name) =>
        document[name] is JsonValue value && value.GetValueKind() == JsonValueKind.Number && value.GetValue<double>() is >= 1 and <= int.MaxValue and var sets
            ? (long)sets : null;

    // Other players see it beside the player's name.
    private static void TakeFace(Call call, JsonObject document)
    {
        if (document["iAvatarId"] is JsonValue value && value.GetValueKind() == JsonValueKind.Number
            && value.GetValue<double>() is >= 0 and < 1000 and var avatar)
            call.Session.Run($"UPDATE players SET avatar = {(long)avatar} WHERE id = {call.Player}");
    }
}
