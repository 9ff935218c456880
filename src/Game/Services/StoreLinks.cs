namespace BobbleRally;

/// <summary>The way to another game in the shop of this machine.</summary>
public static class StoreLinks
{
    /// <summary>A desktop has none of these shops, but any browser opens their pages. Apple's comes first. Empty: there is none.</summary>
    public static string Choose(string apple, string android, string amazon)
    {
        if (OperatingSystem.IsAndroid()) return BraskCore.IsDeviceAmazon ? amazon : android;
        return apple != "" || OperatingSystem.IsIOS() ? apple : android != "" ? android : amazon;
    }

    /// <summary>In the player's browser. The address comes from outside, so it must be one of the web and nothing else that a system opens.</summary>
    public static void Open(string address)
    {
        if (Uri.TryCreate(address, UriKind.Absolute, out var uri) && uri.Scheme is "http" or "https") BraskCore.ShowWebPage(address);
        else BraskCore.LogError($"\"{address}\" is no page of a store.");
    }
}
