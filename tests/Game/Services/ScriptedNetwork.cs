using Engine;

namespace BobbleRally.Tests;

/// <summary>A social network in which the player is Anna and Ben a friend: "HeadlessGame.Open(prepare: network.Join)".</summary>
internal sealed class ScriptedNetwork : ISocialNetwork
{
    public const string k_me = """{ "id": "1", "name": "Anna", "gender": "female", "friends": { "data": [{ "id": "2", "name": "Ben", "installed": true }, { "id": "3", "name": "Carl" }] } }""";

    public string Name => "Network";
    public bool IsLoggedIn { get; set; }
    public string? AccessToken => IsLoggedIn ? "token of Anna" : null;

    /// <summary>Off: the player closes the page.</summary>
    public bool IsWilling { get; set; } = true;

    /// <summary>What it says when it is asked who the player is; nothing at all when there is none.</summary>
    public string? Me { get; set; } = k_me;

    /// <summary>On: it doesn't know its member any more.</summary>
    public bool IsRefusing { get; init; }

    /// <summary>What it sends when it is asked for anybody's picture.</summary>
    public byte[]? Picture { get; set; }

    /// <summary>On: it sends pictures only with <see cref="SendPictures"/>.</summary>
    public bool HasSlowPictures { get; init; }

    public Action SendPictures { get; private set; } = static () => { };

    /// <summary>On: the player stays on its page until <see cref="LeavePage"/>.</summary>
    public bool IsSlow { get; set; }

    public Action LeavePage { get; private set; } = static () => { };

    public void Join(World world) => world.Own<Providers>().Use<ISocialNetwork>(this);

    public void Start(Action ready) => ready();

    public void LogIn(IReadOnlyList<string> permissions, Action<string?> answered)
    {
        LeavePage = () =>
        {
            IsLoggedIn = IsWilling;
            answered(null);
            answered(null);     // it stutters
        };
        if (!IsSlow) LeavePage();
    }

    public void LogOut() => IsLoggedIn = false;

    public void Get(string path, Action<NetworkReply> answered)
    {
        if (!IsLoggedIn || IsRefusing) answered(new("Nobody is logged in."));
        else if (Me != null) answered(new(null, path.StartsWith("me?", StringComparison.Ordinal) ? Me : """{ "data": [] }"""));
    }

    public void Post(string path, IReadOnlyDictionary<string, string> form, Action<NetworkReply> answered) => answered(new(null, "true"));

    public void GetPicture(string address, Action<byte[]?> answered)
    {
        if (HasSlowPictures) SendPictures += () => answered(Picture);
        else answered(Picture);
    }

    public void ShowShareDialog(string link, string caption, Action<NetworkReply> answered) => answered(new(null));

    public void ShowInviteDialog(string message, string title, IReadOnlyList<string> filters, Action<NetworkReply> answered) => answered(new(null, "{}"));
}
