using System.Collections;

namespace BobbleRally;

// What the player has to know, whatever screen is open.
public sealed partial class Game
{
    /// <summary>Nothing to choose, only to take note of. False when the popup can't open.</summary>
    public static bool ShowNews(string title, string body, Action? then = null)
    {
        var news = new UIConfirmationPopup.ConfirmationPopupData(title, body, then);
        news.SetOneButton(true);
        return ScreenManager.OpenPopup(k_confirmationPopupName, news) != null;
    }

    /// <summary>Says why something can't be done without the service.</summary>
    public static void ShowNoInternetPopup()
    {
        if (BraskBackend.Get.IsConnected) ShowNews("POPUP_SORRY", "INTERNET_UNAVAILABLE");
        else ShowNews("SERVER_UNAVAILABLE_TITLE", "SERVER_UNAVAILABLE_BODY");
    }

    // Nobody is disturbed in a race: nothing is lost before the game ends.
    private IEnumerator TellThatNothingIsSaved()
    {
        while (!m_startScreensPushed || Level is { IsInRace: true } || ScreenManager.IsPopupShowing) yield return null;
        ShowNews("SAVE_FAILED_TITLE", "SAVE_FAILED_BODY");
    }

    private IEnumerator DelayedOpenNewVersionPopup()
    {
        while (!m_startScreensPushed) yield return null;
        ScreenManager.OpenPopup(k_newVersionPopupName, new UINewVersionPopup.NewVersionPopupData("NEW_VERSION_TITLE", "UPDATE_BODY"));
    }
}
