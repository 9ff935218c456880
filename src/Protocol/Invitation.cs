using System.Text.RegularExpressions;

namespace BobbleRally;

/// <summary>
/// A line that leads to an online service, and to the player there who invites: "http://192.168.0.10:14850/ABCD2345". Players send it to each other
/// with whatever they use for that. Opened in a browser, it explains itself.
/// </summary>
/// <param name="Service">With a slash at the end.</param>
/// <param name="FriendCode">Empty when nobody in particular invites.</param>
public sealed partial record Invitation(Uri Service, string FriendCode = "")
{
    /// <summary>Where services listen, unless their operators choose another port.</summary>
    public const int k_port = 14850;

    /// <summary>Also finds it in the middle of a message. Null: there is none.</summary>
    public static Invitation? Find(string text)
    {
        // Some leave out what links begin with.
        if (Place().IsMatch(text.Trim())) return Read(text.Trim());
        return Links().Matches(text).Select(static link => Read(link.Value)).FirstOrDefault(static invitation => invitation != null);
    }

    /// <summary>
    /// "rally.example.org", with a port when it isn't the usual one, and with "https://" when it is behind a secure one. Null: that is no address.
    /// </summary>
    public static Uri? FindService(string text)
    {
        bool isWhole = text.Contains("://", StringComparison.Ordinal);
        if (!Uri.TryCreate(isWhole ? text : "http://" + text, UriKind.Absolute, out var address) || address.Scheme is not ("http" or "https")) return null;
        var service = new UriBuilder(address.Scheme, address.Host, !isWhole && address.IsDefaultPort ? k_port : address.Port).Uri;
        // Some names only turn out to be impossible when they are written as they are looked up.
        try { return service.IdnHost == "" ? null : service; }
        catch (UriFormatException) { return null; }
    }

    public override string ToString() => Service + FriendCode;

    private static Invitation? Read(string link)
    {
        var parts = Parts().Match(link);
        return parts.Success && FindService(parts.Groups["service"].Value) is { } service
            ? new(service, parts.Groups["code"].Value.ToUpperInvariant())
            : null;
    }

    // Where people write without blanks, the next word, or the same link again, begins right behind it.
    [GeneratedRegex(@"https?://[\w.:\[\]-]+(/((?!https?:)[a-z0-9_./-])*)?", RegexOptions.IgnoreCase)]
    private static partial Regex Links();

    [GeneratedRegex(@"^[\w-]+(\.[\w-]+)+(:\d+)?(/\w*)?$")]
    private static partial Regex Place();

    // Links to anything else on the web have longer ways, or none of eight letters. A sentence may end right behind the link.
    [GeneratedRegex(@"^(?<service>(https?://)?[^/]+?)(/(?<code>[a-z0-9]{8})?)?[.:]?$", RegexOptions.IgnoreCase)]
    private static partial Regex Parts();
}
