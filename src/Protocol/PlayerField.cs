namespace BobbleRally;

/// <summary>Who somebody is.</summary>
public static class PlayerField
{
    public const string k_userId = "userId";

    /// <summary>The same, where friends are listed or a log-in has met another player.</summary>
    public const string k_id = "id";
    public const string k_displayName = "displayName";

    /// <summary>The number of one of the game's own pictures.</summary>
    public const string k_avatarId = "avatarId";

    public const string k_online = "online";
    public const string k_achievements = "achievements";

    // Accounts in social networks, whose pictures come before the game's own.
    public const string k_fbid = "fbid";
    public const string k_gpid = "gpid";
    public const string k_gyid = "gyid";

    /// <summary>By it players find each other, and become friends.</summary>
    public const string k_friendCode = "friendCode";

    /// <summary>The new friend.</summary>
    public const string k_friendInfo = "friendInfo";
}
