namespace BobbleRally;

/// <summary>
/// Tells players what happens to their data, on a web page or in a few sentences about the services that really receive some. On a television, which
/// has no browser, the address of the page is shown.
/// </summary>
internal static class PrivacyPolicy
{
    public static void Show()
    {
        string page = Game.Data.PrivacyPage;
        if (page == "") Game.ShowNews("PRIVACY_POLICY", "~" + BraskCore.LocaliseSentences(WhoHears()), topic: "shield");
        else if (BraskCore.IsDeviceTV) Game.ShowNews("PRIVACY_POLICY", "~" + page, topic: "shield");
        else BraskCore.ShowWebPage(page);
    }

    private static string[] WhoHears()
    {
        bool tellsOfPlay = BraskAnalytics.Get.HasListeners, hasAdverts = BraskAds.Get.IsSupported;
        return (tellsOfPlay, hasAdverts) switch
        {
            (true, true) => ["PRIVACY_PLAY", "PRIVACY_ADVERTS", "PRIVACY_REST"],
            (true, _) => ["PRIVACY_PLAY", "PRIVACY_REST"],
            (_, true) => ["PRIVACY_ADVERTS", "PRIVACY_REST"],
            _ => ["PRIVACY_HERE"],
        };
    }
}
