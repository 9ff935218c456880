namespace BobbleRally;

/// <summary>Opens another game's page in this machine's store.</summary>
public static class StoreLinks
{
    /// <summary>
    /// A desktop has none of these stores, but a browser can open their pages; Apple's comes first. Empty when the game is in none of them.
    /// </summary>
    public static string Choose(string apple, string android, string amazon)
    {
        if (OperatingSystem.IsAndroid()) return BraskCore.IsDeviceAmazon ? amazon : android;
        return apple != "" || OperatingSystem.IsIOS() ? apple : android != "" ? android : amazon;
    }

    /// <summary>Opens the page in the player's browser. The address comes from outside, so only web addresses are allowed.</summary>
    public static void Open(string address)
    {
        if (Uri.TryCreate(address, UriKind.Absolute, out var uri) && uri.Scheme is "http" or "https") BraskCore.ShowWebPage(address);
        else BraskCore.LogError($"\"{address}\" is no page of a store.");
    }
}
