namespace BobbleRally;

/// <summary>Makes the player friends with the owner of this code.</summary>
public sealed class AddFriendRequest(string friendCode) : ServiceRequest<AddFriendRequest.Friend?>(EventName.k_addFriend)
{
    /// <param name="SocialId">The friend's id in the social network; empty without one.</param>
    /// <param name="Avatar">The number of the friend's picture, if it is one of the game's own.</param>
    public sealed record Friend(string SocialId, int Avatar, string Name);

    protected override IReadOnlyDictionary<string, object?> Arguments => new Dictionary<string, object?> { [PlayerField.k_friendCode] = friendCode };

    /// <summary>Null when the code doesn't exist.</summary>
    protected override Friend? Read(ResponseHelper reply)
    {
        if (reply.GetString(Outcome.k_result, "") != Outcome.k_success || reply.GetPart(PlayerField.k_friendInfo) is not { } friend) return null;
        return new(friend.GetString(PlayerField.k_fbid, ""), friend.GetInt(PlayerField.k_avatarId, 0), friend.GetString(PlayerField.k_displayName, ""));
    }
}
