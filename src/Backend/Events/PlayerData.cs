/*
 * Keeps one JSON object per player in the data column of players; Set replaces it whole, while
 * Update reads it, merges and writes it back through the same size checks.
 */
using System.Text.Json.Nodes;

namespace BobbleRally.Backend.Events;

/// <summary>A small document of the player, for anything that isn't in the saved game.</summary>
internal static class PlayerData
{
    private const int k_longest = 64 * 1024;

    public static JsonObject Get(Call call) => Read(call);

    public static JsonObject Set(Call call) => Write(call, call.Arguments.Object(AccountField.k_data));

    public static JsonObject Update(Call call)
    {
        var data = Read(call);
        // A JSON node can have only one parent, so without the clone the assignment would throw.
        foreach (var (name, value) in call.Arguments.Object(AccountField.k_update)) data[name] = value?.DeepClone();
        // Clearing comes last, so a name that is both updated and cleared ends up removed.
        foreach (var name in call.Arguments.Texts(AccountField.k_clear)) data.Remove(name);
        return Write(call, data);
    }

    private static JsonObject Read(Call call) =>
        call.Session.Text($"SELECT data FROM players WHERE id = {call.Player}") is { } data ? JsonNode.Parse(data)!.AsObject() : [];

    private static JsonObject Write(Call call, JsonObject data)
    {
        string text = data.ToJsonString();
        if (text.Length > k_longest) throw new Refusal("The document is too long.");
        // Only the growth is asked for: 500 characters in place of 300 need 200, and a shorter
        // document gives a negative number.
        call.MakeRoom(text.Length - (int)call.Session.Sum($"SELECT LENGTH(data) FROM players WHERE id = {call.Player}"));
        call.Session.Run($"UPDATE players SET data = {text} WHERE id = {call.Player}");
        return [];
    }
}
