namespace BobbleRally;

/// <summary>What becomes of a player's data: on a page of its own, or in two sentences. On a sofa nobody has a browser, so the address is shown.</summary>
internal static class PrivacyPolicy
{
    public static void Show()
    {
        string page = Game.Data.PrivacyPage;
        if (page == "") Game.ShowNews("PRIVACY_POLICY", "PRIVACY_HERE");
        else if (BraskCore.IsDeviceTV) Game.ShowNews("PRIVACY_POLICY", "~" + page);
        else BraskCore.ShowWebPage(page);
    }
}
