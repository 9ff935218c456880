using Engine;

namespace BobbleRally.Tests;

/// <summary>A social network with the player Anna and her friend Ben: "HeadlessGame.Open(prepare: network.Join)".</summary>
internal sealed class ScriptedNetwork : ISocialNetwork
{
    /// <summary>Possible values of <see cref="Me"/>: a name, no name, and an answer without sense.</summary>
    public const string k_me = "Anna", k_nameless = "", k_nonsense = "?";

    public string Name => "Network";
    public bool IsLoggedIn { get; set; }
    public string? AccessToken => IsLoggedIn ? "token of Anna" : null;

    /// <summary>If false, the player closes the log-in page.</summary>
    public bool IsWilling { get; set; } = true;

    /// <summary>The player's name in the network. If it is null, the network never answers.</summary>
    public string? Me { get; set; } = k_me;

    /// <summary>If true, the network no longer accepts the player's earlier log-in.</summary>
    public bool IsRefusing { get; init; }

    /// <summary>The picture of every member.</summary>
    public byte[]? Picture { get; set; }

    /// <summary>If true, pictures arrive only after <see cref="SendPictures"/>.</summary>
    public bool HasSlowPictures { get; init; }

    public Action SendPictures { get; private set; } = static () => { };

    /// <summary>If true, the player stays on the log-in page until <see cref="LeavePage"/>.</summary>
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
            answered(null);     // some networks answer twice
        };
        if (!IsSlow) LeavePage();
    }

    public void LogOut() => IsLoggedIn = false;

    public void GetMe(Action<NetworkReply<NetworkCircle>> answered)
    {
        if (!IsLoggedIn || IsRefusing) answered(new(null, "Nobody is logged in."));
        else if (Me == k_nonsense) answered(new(null));
        else if (Me != null) answered(new(new NetworkCircle(new("1", Me), Me == "" ? [] : [new("2", "Ben")])));
    }

    public void GetPermissions(Action<NetworkReply<IReadOnlyList<string>>> answered) => answered(new([]));

    public void GetPicture(string memberId, int size, Action<byte[]?> answered)
    {
        if (HasSlowPictures) SendPictures += () => answered(Picture);
        else answered(Picture);
    }

    public void PostScore(long score, Action<bool> answered) => answered(true);

    public void GetScores(int most, Action<NetworkReply<IReadOnlyList<NetworkScore>>> answered) => answered(new([]));

    public void Post(string link, string caption, Action<bool> answered) => answered(true);

    public void Invite(string message, string title, BraskSocial.EAudienceFilter audience, Action<int?> answered) => answered(null);
}
