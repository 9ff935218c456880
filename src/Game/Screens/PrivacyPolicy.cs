namespace BobbleRally;

/// <summary>
/// What becomes of a player's data: on a page of its own, or in a few sentences about those who really hear something. On a sofa nobody has a
/// browser, so the address is shown.
/// </summary>
internal static class PrivacyPolicy
{
    public static void Show()
    {
        string page = Game.Data.PrivacyPage;
        if (page == "") Game.ShowNews("PRIVACY_POLICY", "~" + BraskCore.LocaliseSentences(WhoHears()));
        else if (BraskCore.IsDeviceTV) Game.ShowNews("PRIVACY_POLICY", "~" + page);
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
