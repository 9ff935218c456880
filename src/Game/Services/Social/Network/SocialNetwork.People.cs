/*
 * Turns the network's friends into users of the game, and fetches members' pictures within a time
 * limit.
 */
namespace BobbleRally;

internal sealed partial class SocialNetwork
{
    /// <summary>Friends who play this game, too. Null before the log-in.</summary>
    private IReadOnlyList<NetworkMember>? m_friends;

    public override int NumFriends => m_friends?.Count ?? -1;

    private static int PictureSize => Engine.World.Current.Quality < 2 ? 64 : 128;

    /// <summary>
    /// Null before the log-in and also for an index outside the list, so callers needn't check the
    /// range.
    /// </summary>
    public override string? FriendId(int nFriendIndex) => m_friends?.ElementAtOrDefault(nFriendIndex)?.Id;

    public override void FetchPicture(string sUserId, Action<byte[]?> action)
    {
        // Calls the action once: with the client's answer, or with null when time runs out, after
        // which a late picture is dropped.
        var patience = new Patience<byte[]?>(action);
        client.GetPicture(sUserId, PictureSize, patience.Answer);
        Social.Run(patience.End(NetworkPatience.k_socialNetwork, null));
    }

    private static void Describe(BraskSocial.User user, NetworkMember member)
    {
        user.Locale = member.Locale;
        user.Gender = member.Gender;
    }

    private BraskSocial.User UserOf(NetworkMember member)
    {
        var user = Social.GetAddUser(Kind, member.Id, member.Name);
        // A member whose id is the player's gives PlayerUser, whose locale and gender stay
        // untouched here.
        if (user != Social.PlayerUser) Describe(user, member);
        return user;
    }

    private void FetchPictures()
    {
        if (!m_settings.DownloadsPictures) return;
        // Called only to add or update the friends as users, before missing pictures are
        // requested.
        foreach (var friend in m_friends ?? []) UserOf(friend);
        FetchMissingPictures();
    }
}
