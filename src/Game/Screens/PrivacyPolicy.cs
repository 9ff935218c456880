namespace BobbleRally;

/// <summary>What becomes of a player's data stands on a page of its own. On a sofa nobody has a browser, so the address is shown.</summary>
internal static class PrivacyPolicy
{
    public static void Show()
    {
        if (BraskCore.IsDeviceTV) Game.ShowNews("PRIVACY_POLICY", "~" + Game.Data.PrivacyPage);
        else BraskCore.ShowWebPage(Game.Data.PrivacyPage);
    }
}
