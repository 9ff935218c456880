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
        var reasons = new List<string>();
        if (BraskAnalytics.Get.HasListeners) reasons.Add("CONSENT_PLAY");
        if (BraskAds.Get.IsSupported) reasons.Add("CONSENT_ADVERTS");
        string body = BraskCore.LocaliseSentences([.. reasons, "CONSENT_CHANGE"]);
        string title = reasons.Contains("CONSENT_PLAY") ? "CONSENT_TITLE" : "CONSENT_TITLE_ADVERTS";
        var question = new UIConfirmationPopup.ConfirmationPopupData(
            title, "~" + body, PrivacyConsent.HasGivenConsent, PrivacyConsent.HasNotGivenConsent) { IsRisky = true };
        question.SetConfirmationText("CONSENT_YES");
        question.SetCancelText("BUTTON_NO_THANKS");
        Game.ScreenManager.OpenPopup(k_name, question);
    }
}
