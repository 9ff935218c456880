namespace BobbleRally;

/// <summary>
/// What the game needs from the client of a social network. Players log in on a page of the network itself. Callbacks
/// come on the game's thread, at once or later.
/// </summary>
public interface ISocialNetwork
{
    /// <summary>The network's name, as players know it.</summary>
    string Name { get; }

    bool IsLoggedIn { get; }

    /// <summary>With it, other services can ask the network who the player is.</summary>
    string? AccessToken { get; }

    /// <param name="ready">Called when the network is ready. A log-in from an earlier run has been restored by then.</param>
    void Start(Action ready);

    /// <param name="permissions">The permissions to ask for, as named in content/social.json.</param>
    /// <param name="answered">Gets an error, or null. Also null when the player has only closed the page.</param>
    void LogIn(IReadOnlyList<string> permissions, Action<string?> answered);

    void LogOut();

    /// <summary>The player, and those friends who play this game, too.</summary>
    void GetMe(Action<NetworkReply<NetworkCircle>> answered);

    /// <summary>The permissions that the player has given to the game.</summary>
    void GetPermissions(Action<NetworkReply<IReadOnlyList<string>>> answered);

    /// <param name="size">Approximate width and height in pixels.</param>
    /// <param name="answered">Gets the picture's file, or null.</param>
    void GetPicture(string memberId, int size, Action<byte[]?> answered);

    /// <summary>The network keeps one score for each player.</summary>
    void PostScore(long score, Action<bool> answered);

    /// <summary>The scores of the player and friends.</summary>
    void GetScores(int most, Action<NetworkReply<IReadOnlyList<NetworkScore>>> answered);

    /// <summary>Shares a link and a text with the player's friends.</summary>
    void Post(string link, string caption, Action<bool> answered);

    /// <summary>Lets the player choose friends to invite.</summary>
    /// <param name="answered">Gets the number of invited friends, or null when the player has cancelled or it has failed.</param>
    void Invite(string message, string title, BraskSocial.EAudienceFilter audience, Action<int?> answered);
}

public sealed record NetworkMember(
    string Id, string Name = "", string Locale = "", BraskSocial.ESocialUserGender Gender = BraskSocial.ESocialUserGender.k_eUnknown);

public sealed record NetworkCircle(NetworkMember Player, IReadOnlyList<NetworkMember> Friends);

public sealed record NetworkScore(NetworkMember Member, long Score);

/// <param name="Value">Null when there was an error, or when the answer couldn't be read.</param>
public readonly record struct NetworkReply<T>(T? Value, string? Error = null) where T : class
{
    private const string k_silence = "The network doesn't answer.";

    /// <summary>The reply when the network can't be reached.</summary>
    public static NetworkReply<T> Silence { get; } = new(null, k_silence);

    /// <summary>The network has answered, and refused.</summary>
    public bool IsRefusal => Error is not (null or k_silence);
}
