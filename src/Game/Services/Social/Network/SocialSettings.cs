namespace BobbleRally;

/// <summary>The game's identity at social networks (content/social.json).</summary>
public sealed record SocialSettings
{
    /// <summary>The network's client logs in with it.</summary>
    public string AppKey { get; set; } = "";

    public string[] Permissions { get; set; } = ["public_profile"];

    /// <summary>Requested after the log-in, so that scores can be posted.</summary>
    public string[] PublishPermissions { get; set; } = [];

    public bool DownloadsPictures { get; set; } = true;

    /// <summary>The page that players share with their friends.</summary>
    public string PostPage { get; set; } = "";

    /// <summary>The page to which game services return players after a log-in.</summary>
    public string RedirectPage { get; set; } = "";
}
