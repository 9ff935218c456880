using System.Text.Json.Nodes;
using BobbleRally.Backend.Accounts;

namespace BobbleRally.Backend.Events;

/// <summary>A run that games can race against.</summary>
/// <param name="Ghost">The recording's id.</param>
internal sealed record Replay(long Distance, double Seconds, string Driver, long Avatar, string Ghost)
{
    /// <summary>The driver's account in the social network. Only friends see it.</summary>
    public string? Account { get; init; }

    public JsonObject Describe(Call call) => Identities.Name(Account, new()
    {
        [RunField.k_distanceCovered] = Distance,
        [RunField.k_timeTaken] = Seconds,
        [PlayerField.k_displayName] = Driver,
        [PlayerField.k_avatarId] = Avatar,
        [RunField.k_downloadUrl] = Ghosts.AddressOf(call, Ghost),
    });
}
