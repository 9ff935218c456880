namespace BobbleRally;

/// <summary>Makes friends of the player and whoever has told this code.</summary>
public sealed class AddFriendRequest(string friendCode) : ServiceRequest<AddFriendRequest.Friend?>("AddFriend")
{
    /// <param name="SocialId">In the social network; empty without one.</param>
    /// <param name="Avatar">The number of the game's own picture.</param>
    public sealed record Friend(string SocialId, int Avatar, string Name);

    protected override IReadOnlyDictionary<string, object?> Arguments => new Dictionary<string, object?> { ["friendCode"] = friendCode };

    /// <summary>None when nobody has this code.</summary>
    protected override Friend? Read(ResponseHelper reply) => reply.GetString("result", "") == "success" && reply.GetPart("friendInfo") is { } friend
        ? new(friend.GetString("fbid", ""), friend.GetInt("avatarId", 0), friend.GetString("displayName", ""))
        : null;
}
