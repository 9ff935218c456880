namespace BobbleRally;

/// <summary>
/// A social network, by what the game asks of one. It lets people in on a page of its own; how it reaches its service, only it knows. Answers
/// come on the game's thread, later or at once.
/// </summary>
public interface ISocialNetwork
{
    /// <summary>As players know it.</summary>
    string Name { get; }

    bool IsLoggedIn { get; }

    /// <summary>By it, others can ask the network who the player is.</summary>
    string? AccessToken { get; }

    /// <param name="ready">Whoever was logged in when the game ended is so again by then.</param>
    void Start(Action ready);

    /// <param name="permissions">What the game would like to do, as content/social.json names it.</param>
    /// <param name="answered">Gets an error, or none; also none from who has only closed the page.</param>
    void LogIn(IReadOnlyList<string> permissions, Action<string?> answered);

    void LogOut();

    /// <summary>Who the player is, and which friends play this game, too.</summary>
    void GetMe(Action<NetworkReply<NetworkCircle>> answered);

    /// <summary>What the player lets the game do by now.</summary>
    void GetPermissions(Action<NetworkReply<IReadOnlyList<string>>> answered);

    /// <param name="size">About so many pixels wide and high.</param>
    /// <param name="answered">Gets the file, or none.</param>
    void GetPicture(string memberId, int size, Action<byte[]?> answered);

    /// <summary>The network keeps one score of each player.</summary>
    void PostScore(long score, Action<bool> answered);

    /// <summary>Of the player and the friends.</summary>
    void GetScores(int most, Action<NetworkReply<IReadOnlyList<NetworkScore>>> answered);

    /// <summary>The player shows a page to friends, with a text.</summary>
    void Post(string link, string caption, Action<bool> answered);

    /// <summary>The player chooses whom to invite.</summary>
    /// <param name="answered">Gets how many there were; none when nothing came of it.</param>
    void Invite(string message, string title, BraskSocial.EAudienceFilter audience, Action<int?> answered);
}

public sealed record NetworkMember(
    string Id, string Name = "", string Locale = "", BraskSocial.ESocialUserGender Gender = BraskSocial.ESocialUserGender.k_eUnknown);

public sealed record NetworkCircle(NetworkMember Player, IReadOnlyList<NetworkMember> Friends);

public sealed record NetworkScore(NetworkMember Member, long Score);

/// <param name="Value">None when there was an error, or when the answer made no sense.</param>
public readonly record struct NetworkReply<T>(T? Value, string? Error = null) where T : class
{
    private const string k_silence = "The network doesn't answer.";

    /// <summary>Also from a client that can't reach its network.</summary>
    public static NetworkReply<T> Silence { get; } = new(null, k_silence);

    /// <summary>The network itself has said no.</summary>
    public bool IsRefusal => Error is not (null or k_silence);
}
