namespace BobbleRally;

public sealed partial class BraskBackend
{
    /// <summary>Why a log-in has failed.</summary>
    public enum AuthenticationError
    {
        Unknown,
        NoResponse,

        /// <summary>The social account belongs to another player, and the request didn't allow switching to that player.</summary>
        SwitchDisallowed,
    }

    /// <summary>What other players may see of a player.</summary>
    public sealed record PublicPlayerData
    {
        public string UserId { get; init; } = "";
        public string DisplayName { get; init; } = "";
        public bool Online { get; init; }
        public IReadOnlyList<string> Achievements { get; init; } = [];
    }

    /// <summary>What only the player may see.</summary>
    public sealed record SecurePlayerData
    {
        public string UserId { get; init; } = "";
        public long Currency1 { get; init; }
        public long Currency2 { get; init; }
        public long Currency3 { get; init; }
        public long Currency4 { get; init; }
        public IReadOnlyDictionary<string, object?> Inventory { get; init; } = new Dictionary<string, object?>();
        public IReadOnlyList<string> Achievements { get; init; } = [];
        public string City { get; init; } = "";
        public string Country { get; init; } = "";
        public float Latitude { get; init; }
        public float Longitude { get; init; }
    }

    /// <summary>An account in a social network that is linked to the player.</summary>
    /// <param name="SystemId">The network's code of two letters.</param>
    public sealed record SocialStatus(string SystemId, bool Active, DateTimeOffset? Expires);
}
