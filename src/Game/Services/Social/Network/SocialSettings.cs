namespace BobbleRally;

/// <summary>content/social.json: as whom the game is known to social networks.</summary>
public sealed record SocialSettings
{
    /// <summary>For the network's own client.</summary>
    public string AppKey { get; set; } = "";

    public string[] Permissions { get; set; } = ["public_profile"];

    /// <summary>Asked for after the log-in, so that scores can be told to the network.</summary>
    public string[] PublishPermissions { get; set; } = [];

    public bool DownloadsPictures { get; set; } = true;

    /// <summary>What players show to their friends.</summary>
    public string PostPage { get; set; } = "";

    /// <summary>To which game services send whoever logs in with them.</summary>
    public string RedirectPage { get; set; } = "";
}
