namespace BobbleRally;

/// <summary>Makes the player friends with the owner of this code.</summary>
public sealed class AddFriendRequest(string friendCode) : ServiceRequest<AddFriendRequest.Friend?>("AddFriend")
{
    /// <param name="SocialId">The friend's id in the social network; empty without one.</param>
    /// <param name="Avatar">The number of the friend's picture, if it is one of the game's own.</param>
    public sealed record Friend(string SocialId, int Avatar, string Name);

    protected override IReadOnlyDictionary<string, object?> Arguments => new Dictionary<string, object?> { ["friendCode"] = friendCode };

    /// <summary>Null when the code doesn't exist.</summary>
    protected override Friend? Read(ResponseHelper reply) => reply.GetString("result", "") == "success" && reply.GetPart("friendInfo") is { } friend
        ? new(friend.GetString("fbid", ""), friend.GetInt("avatarId", 0), friend.GetString("displayName", ""))
        : null;
}
