namespace BobbleRally;

/// <summary>
/// Asks whether the player agrees to analytics and personalised advertisements. It mentions only what this machine
/// really has, and makes yes no easier than no.
/// </summary>
internal static class ConsentQuestion
{
    public const string k_name = "ConsentPopup";

    public static void Ask()
    {
        bool tellsOfPlay = BraskAnalytics.Get.HasListeners;
        string title = tellsOfPlay ? "CONSENT_TITLE" : "CONSENT_TITLE_ADVERTS";
        var facts = ListFacts(tellsOfPlay, BraskAds.Get.IsSupported);
        Game.Ask(new(title, "", PrivacyConsent.HasGivenConsent, PrivacyConsent.HasNotGivenConsent) { IsRisky = true, Facts = facts },
            "CONSENT_YES", "BUTTON_NO_THANKS", k_name);
    }

    internal static (string Icon, string Text)[] ListFacts(bool tellsOfPlay, bool hasAdverts) => (tellsOfPlay, hasAdverts) switch
    {
        (true, true) => [("car", "CONSENT_PLAY"), ("tv", "CONSENT_ADVERTS"), ("gear", "CONSENT_CHANGE")],
        (true, _) => [("car", "CONSENT_PLAY"), ("gear", "CONSENT_CHANGE")],
        _ => [("tv", "CONSENT_ADVERTS"), ("gear", "CONSENT_CHANGE")],
    };
}
