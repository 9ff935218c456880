/*
 * Keeps one push target for the calling player in the push_id column of that player's row:
 * registering overwrites the one before, and removing writes null.
 */
using System.Text.Json.Nodes;

namespace BobbleRally.Backend.Events;

/// <summary>Where news reach the player while the game isn't running.</summary>
internal static class PushTargets
{
    public static JsonObject Register(Call call) => Set(call, call.Arguments.Text(AccountField.k_pushId, 4000));

    public static JsonObject Remove(Call call) => Set(call, null);

    private static JsonObject Set(Call call, string? target)
    {
        call.Session.Run($"UPDATE players SET push_id = {target} WHERE id = {call.Player}");
        return [];
    }
}
