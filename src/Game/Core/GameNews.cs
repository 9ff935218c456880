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

    /// <summary>The first vehicle of a new set arrives before the player's eyes, and the set's first stage is next. False when no set is new.</summary>
    public static bool WelcomeToNewSet(Action then)
    {
        if (SetLibrary.FindNewSet() is not { } set || !set.CheckUnlock()) return false;
        Player.NextLevelInfo = set.Stages[0];
        string news = "~" + BraskCore.LocaliseFormat("GOAL_OPEN", set.LocalisedName);
        return ScreenManager.OpenPopup(UICarUnlock.k_name, new UICarUnlock.CarUnlockPopupData("", news, set.Trucks[0].Name, then)) != null;
    }

    /// <summary>Says why something can't be done without the service.</summary>
    public static void ShowNoInternetPopup()
    {
        if (BraskBackend.Get.IsConnected) ShowNews("POPUP_SORRY", "INTERNET_UNAVAILABLE");
        else ShowNews("SERVER_UNAVAILABLE_TITLE", "SERVER_UNAVAILABLE_BODY");
    }

    private void TellOfSavedGame()
    {
        var saved = BraskPlayerPrefs.LocalPrefs;
        if (saved.WasDamaged) Run(ShowNewsWhenFree("SAVE_DAMAGED_TITLE", saved.HasLoaded ? "SAVE_DAMAGED_OLDER" : "SAVE_DAMAGED_NEW"));
        BraskPlayerPrefs.Get.SavingFailed += () => Run(ShowNewsWhenFree("SAVE_FAILED_TITLE", "SAVE_FAILED_BODY"));
    }

    private IEnumerator ShowNewsWhenFree(string title, string body)
    {
        while (!m_startScreensPushed || Level is { IsInRace: true } || ScreenManager.IsPopupShowing) yield return null;
        ShowNews(title, body);
    }

    private IEnumerator DelayedOpenNewVersionPopup()
    {
        while (!m_startScreensPushed) yield return null;
        ScreenManager.OpenPopup(k_newVersionPopupName, new UINewVersionPopup.NewVersionPopupData("NEW_VERSION_TITLE", "UPDATE_BODY"));
    }
}
