namespace BobbleRally;

/// <summary>
/// Asks once whether the player enjoys the game. Those who do can rate it, and those who don't can write to the
/// makers. Not asked if neither is possible.
/// </summary>
/// <param name="goOn">Called when the questions have ended.</param>
internal sealed class RateApp(Action goOn)
{
    internal const string k_popup = "GameFeedbackPopup";

    private const string k_rateAppKey = "RateAppViewed", k_rateAppPopupTitle = "RATE_APP_TITLE";
    private const int k_rateAppCompletedStageCount = 3;

    public static bool RateAppProcessViewed
    {
        get => BraskPlayerPrefs.GetInt(k_rateAppKey, 0) == 1;
        set => BraskPlayerPrefs.SetInt(k_rateAppKey, value ? 1 : 0);
    }

    private static bool HasReviewPage => Game.Data.ReviewPage != "" && !BraskCore.IsDeviceTV;

    private static bool IsDue => !RateAppProcessViewed && !Game.Player.IsChild && (HasReviewPage || BraskSupport.Get.IsAvailable)
        && Game.SetLibrary.TotalCompletedStages >= k_rateAppCompletedStageCount;

    /// <summary>False if the question isn't due.</summary>
    public bool Ask() => IsDue && Ask("RATE_APP_POPUP1", OnEnjoyingGame, OnNotEnjoyingGame);

    private void OnEnjoyingGame()
    {
        if (HasReviewPage) Ask("RATE_APP_POPUP2", OnRateApp, OnRateAppProcessComplete);
        else OnRateAppProcessComplete();
    }

    private void OnNotEnjoyingGame()
    {
        if (BraskSupport.Get.IsAvailable) Ask("RATE_APP_POPUP3", OnTellWhyNotEnjoyingGame, OnRateAppProcessComplete);
        else OnRateAppProcessComplete();
    }

    private void OnRateApp()
    {
        BraskSocial.OpenReviewPage();
        OnRateAppProcessComplete();
    }

    private void OnTellWhyNotEnjoyingGame() => UISupportPopup.Write(then: OnRateAppProcessComplete);

    private void OnRateAppProcessComplete()
    {
        RateAppProcessViewed = true;
        goOn();
    }

    private static bool Ask(string question, Action yes, Action no) =>
        Game.Ask(new(k_rateAppPopupTitle, question, yes, no) { Topic = "heart" }, "BUTTON_YES", "BUTTON_NO", k_popup);
}
