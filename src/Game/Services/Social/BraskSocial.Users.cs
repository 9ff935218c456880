using Engine;

namespace BobbleRally;

// The player, and all other users that the providers have told of.
public sealed partial class BraskSocial
{
    private const string k_sDefaultPlayerAlias = "Player";

    private readonly List<User> m_users = [];
    private int m_nNextBraskUserID;
    private ESocialProvider m_newPictures;

    /// <summary>Exists even while no provider knows the player.</summary>
    public User PlayerUser { get; private set; } = null!;

    /// <summary>The player's name at the provider. It stays after a log-out.</summary>
    public string PlayerAlias { get; private set; } = k_sDefaultPlayerAlias;

    /// <summary>The player's id in the social network; empty before the log-in.</summary>
    public string FBLocalUserID => PlayerUser.FacebookID ?? "";

    /// <summary>Friends who play this game; -1 before the log-in.</summary>
    [ForPhones] public int NumFriends(ESocialProvider eProviders) => Asked(eProviders & ESocialProvider.k_eFacebook).FirstOrDefault()?.NumFriends ?? -1;

    /// <summary>The id of such a friend in the social network.</summary>
    [ForPhones] public string? FBFriendID(int nFriendIndex) => Asked(ESocialProvider.k_eFacebook).FirstOrDefault()?.FriendId(nFriendIndex);

    public IReadOnlyList<User> Users => m_users;

    public User GetAddUser(string sUserName) => GetUser(sUserName) ?? Add(new User(sUserName));

    /// <returns>The number that the game gives to the user.</returns>
    public int AddUser(User newUser)
    {
        newUser.BraskUserId = m_nNextBraskUserID++;
        m_users.Add(newUser);
        return newUser.BraskUserId;
    }

    public User? GetUser(string sUserName) => m_users.Find(user => user.Name == sUserName);

    public User? GetUser(int nBraskID) => m_users.Find(user => user.BraskUserId == nBraskID);

    /// <summary>The user's id at the first of these providers that knows them.</summary>
    [ForPhones] public string? GetUserSocialId(User? user, ESocialProvider eProviders) => user?.SocialId(eProviders & ProvidersActive);

    [ForPhones] public User? GetUserById(string sUserId, ESocialProvider eProviders) => m_users.Find(user => user.SocialId(eProviders) == sUserId);

    /// <summary>Finds the user by id, or adds them. Users of two providers who have the same name are taken for the same person.</summary>
    internal User GetAddUser(ESocialProvider provider, string id, string name)
    {
        var user = m_users.Find(user => user.IdOf(provider) == id);
        if (user != null) return user;
        user = m_users.Find(user => user != PlayerUser && user.IdOf(provider) == null && user.Name == name) ?? Add(new User(name));
        user.Join(provider, id);
        return user;
    }

    /// <summary>The user's scores stay.</summary>
    public void RemoveUser(User user) => m_users.Remove(user);

    /// <summary>Forgets what these providers know. Users whom no other provider knows are removed with their scores; only the player stays.</summary>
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

    /// <param name="id">The user's id at the provider.</param>
    /// <param name="action">Gets the PNG file, or null if this machine doesn't have the provider.</param>
    public void FetchProfilePic(ESocialProvider provider, string id, Action<byte[]?> action)
    {
        if (Asked(provider).FirstOrDefault() is { } asked) asked.FetchPicture(id, action);
        else action(null);
    }

    /// <summary>Providers call this when a picture has arrived.</summary>
    /// <param name="id">The id for which the picture was requested. The user may have logged out meanwhile, or changed accounts.</param>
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

    // Many pictures may arrive at once, and each event makes the screens draw all of them anew. So there is one event for all.
    private void TellOfPictures()
    {
        if (m_newPictures == ESocialProvider.k_eNone) return;
        var providers = m_newPictures;
        m_newPictures = ESocialProvider.k_eNone;
        Tell(static listeners => listeners.NewUserData, providers);
    }
}
