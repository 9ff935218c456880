namespace BobbleRally;

/// <summary>Makes the player friends with the owner of this code.</summary>
public sealed class AddFriendRequest(string friendCode) : ServiceRequest<AddFriendRequest.Answer>(EventName.k_addFriend)
{
    /// <param name="SocialId">The friend's id in the social network; empty without one.</param>
    /// <param name="Avatar">The number of the friend's picture, if it is one of the game's own.</param>
    public sealed record Friend(string SocialId, int Avatar, string Name);

    /// <param name="Result">An <see cref="Outcome"/>.</param>
    /// <param name="Friend">Null when the player can't add this one.</param>
    public sealed record Answer(string Result, Friend? Friend);

    protected override IReadOnlyDictionary<string, object?> Arguments => new Dictionary<string, object?> { [PlayerField.k_friendCode] = friendCode };

    protected override Answer Read(ResponseHelper reply)
    {
        string result = reply.GetString(Outcome.k_result, "");
        return new(result, result == Outcome.k_success && reply.GetPart(PlayerField.k_friendInfo) is { } friend
            ? new(friend.GetString(PlayerField.k_fbid, ""), friend.GetInt(PlayerField.k_avatarId, 0), friend.GetString(PlayerField.k_displayName, ""))
            : null);
    }
}
