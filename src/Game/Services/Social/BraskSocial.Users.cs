using Engine;

namespace BobbleRally;

// Whom the game has heard of.
public sealed partial class BraskSocial
{
    private const string k_sDefaultPlayerAlias = "Player";

    private readonly List<User> m_users = [];
    private int m_nNextBraskUserID;
    private ESocialProvider m_newPictures;

    /// <summary>Always there, also while no provider knows the player.</summary>
    public User PlayerUser { get; private set; } = null!;

    /// <summary>What the provider calls the player. It stays after a log-out.</summary>
    public string PlayerAlias { get; private set; } = k_sDefaultPlayerAlias;

    /// <summary>The player's id in the social network; empty before the log-in.</summary>
    public string FBLocalUserID => PlayerUser.FacebookID ?? "";

    /// <summary>Who play this game, too; -1 without a log-in.</summary>
    public int NumFriends(ESocialProvider eProviders) => Asked(eProviders & ESocialProvider.k_eFacebook).FirstOrDefault()?.NumFriends ?? -1;

    /// <summary>The id of one of them in the social network.</summary>
    public string? FBFriendID(int nFriendIndex) => Asked(ESocialProvider.k_eFacebook).FirstOrDefault()?.FriendId(nFriendIndex);

    public IReadOnlyList<User> Users => m_users;

    public User GetAddUser(string sUserName) => GetUser(sUserName) ?? Add(new User(sUserName));

    /// <returns>The user's number.</returns>
    public int AddUser(User newUser)
    {
        newUser.BraskUserId = m_nNextBraskUserID++;
        m_users.Add(newUser);
        return newUser.BraskUserId;
    }

    public User? GetUser(string sUserName) => m_users.Find(user => user.Name == sUserName);

    public User? GetUser(int nBraskID) => m_users.Find(user => user.BraskUserId == nBraskID);

    /// <summary>The id by which the first of these providers knows the user.</summary>
    public string? GetUserSocialId(User? user, ESocialProvider eProviders) => user?.SocialId(eProviders & ProvidersActive);

    public User? GetUserById(string sUserId, ESocialProvider eProviders) => m_users.Find(user => user.SocialId(eProviders) == sUserId);

    /// <summary>The same user each time. Who is known already by another provider under this name is taken for the same.</summary>
    internal User GetAddUser(ESocialProvider provider, string id, string name)
    {
        var user = m_users.Find(user => user.IdOf(provider) == id);
        if (user != null) return user;
        user = m_users.Find(user => user != PlayerUser && user.IdOf(provider) == null && user.Name == name) ?? Add(new User(name));
        user.Join(provider, id);
        return user;
    }

    /// <summary>His scores stay.</summary>
    public void RemoveUser(User user) => m_users.Remove(user);

    /// <summary>Nobody is known by these any more. Whom no other knows either is gone, with his scores; the player stays.</summary>
    public void RemoveUsers(ESocialProvider eProviders)
    {
        foreach (var user in m_users) user.Leave(eProviders);
        var strangers = m_users.Where(user => user != PlayerUser && user.Provider == ESocialProvider.k_eNone).ToArray();
        foreach (var user in strangers)
        {
            RemoveScores(user.BraskUserId);
            RemoveUser(user);
        }
        BraskCore.Log($"BraskSocial: Removed {strangers.Length} users.");
        Tell(static listeners => listeners.NewUserData, eProviders & ProvidersActive);
    }

    /// <param name="id">By which the provider knows the player.</param>
    /// <param name="action">Gets the PNG file, or none without this provider.</param>
    public void FetchProfilePic(ESocialProvider provider, string id, Action<byte[]?> action)
    {
        if (Asked(provider).FirstOrDefault() is { } asked) asked.FetchPicture(id, action);
        else action(null);
    }

    /// <summary>For providers, when a picture has come.</summary>
    /// <param name="id">Whose it is. He may have left, or be somebody else by now.</param>
    internal void TakePicture(User user, ESocialProvider provider, string id, Texture picture)
    {
        if (!user.TakePicture(provider, id, picture)) return;
        m_newPictures |= provider;
        World.Own<Listeners>().ProfilePictureLoaded?.Invoke(user);
    }

    private User Add(User user)
    {
        AddUser(user);
        return user;
    }

    // Many pictures may come at once, and whoever shows them draws all anew.
    private void TellOfPictures()
    {
        if (m_newPictures == ESocialProvider.k_eNone) return;
        var providers = m_newPictures;
        m_newPictures = ESocialProvider.k_eNone;
        Tell(static listeners => listeners.NewUserData, providers);
    }
}
