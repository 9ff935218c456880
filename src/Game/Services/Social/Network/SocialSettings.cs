namespace BobbleRally;

/// <summary>content/social.json: as whom the game is known to social networks.</summary>
public sealed record SocialSettings
{
    public string AppKey { get; init; } = "";
    public string[] Permissions { get; init; } = ["public_profile"];

    /// <summary>Asked for after the log-in, so that scores can be told to the network.</summary>
    public string[] PublishPermissions { get; init; } = [];

    public bool DownloadsPictures { get; init; } = true;

    /// <summary>What players show to their friends.</summary>
    public string PostPage { get; init; } = "";

    /// <summary>To which game services send whoever logs in with them.</summary>
    public string RedirectPage { get; init; } = "";
}
