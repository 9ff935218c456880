using System.Text.Json;

namespace BobbleRally;

/// <summary>
/// A social network as its own client knows it: it lets people in on a page of its own, and answers questions about them. Answers come on
/// the game's thread, later or at once.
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

    /// <param name="answered">Gets an error, or none; also none from who has only closed the page.</param>
    void LogIn(IReadOnlyList<string> permissions, Action<string?> answered);

    void LogOut();

    /// <param name="path">Such as "me?fields=id,name".</param>
    void Get(string path, Action<NetworkReply> answered);

    void Post(string path, IReadOnlyDictionary<string, string> form, Action<NetworkReply> answered);

    /// <param name="address">One that the network has named, or a path.</param>
    /// <param name="answered">Gets the file, or none.</param>
    void GetPicture(string address, Action<byte[]?> answered);

    /// <summary>The player shows a page to friends, with a text.</summary>
    void ShowShareDialog(string link, string caption, Action<NetworkReply> answered);

    /// <summary>The player chooses whom to invite.</summary>
    /// <param name="filters">Empty for everybody.</param>
    void ShowInviteDialog(string message, string title, IReadOnlyList<string> filters, Action<NetworkReply> answered);
}

/// <param name="Error">None when it has worked.</param>
/// <param name="Text">JSON, or a single word.</param>
public readonly record struct NetworkReply(string? Error, string Text = "")
{
    /// <summary>Also from a client that can't reach its network.</summary>
    public static NetworkReply Silence { get; } = new("The network doesn't answer.");

    /// <summary>The network itself has said no.</summary>
    public bool IsRefusal => Error != null && this != Silence;

    /// <summary>None when there was an error, or when the text is no object.</summary>
    public IReadOnlyDictionary<string, object?>? Data
    {
        get
        {
            if (Error != null) return null;
            try { return ServiceJson.Read(Text); }
            catch (JsonException) { return null; }
        }
    }
}
