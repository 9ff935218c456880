using System.Collections;

namespace BobbleRally;

// What the player has to know, whatever screen is open.
public sealed partial class GameRoot
{
    private bool m_hasToldOfNewVersion;

    private void TellOfSavedGame()
    {
        var saved = BraskPlayerPrefs.LocalPrefs;
        if (saved.WasDamaged) Run(ShowNewsWhenFree("SAVE_DAMAGED_TITLE", saved.HasLoaded ? "SAVE_DAMAGED_OLDER" : "SAVE_DAMAGED_NEW", "broken"));
        BraskPlayerPrefs.Get.SavingFailed += () => Run(ShowNewsWhenFree("SAVE_FAILED_TITLE", "SAVE_FAILED_BODY", "disk"));
    }

    private IEnumerator ShowNewsWhenFree(string title, string body, string topic)
    {
        while (!m_startScreensPushed || Game.Level is { IsInRace: true } || Game.ScreenManager.IsPopupShowing) yield return null;
        Game.ShowNews(title, body, topic: topic);
    }

    // Not before the home screen: the managers that know whether the question matters aren't all awake yet.
    private IEnumerator AskForConsentAtHome()
    {
        while (Game.ScreenManager.FocusedScreen is not UIHomeScreen { HasTransitionedIn: true, IsInTutorial: false }) yield return null;
        if (!PrivacyConsent.Matters || PrivacyConsent.HasAnswer || Game.Player.IsChild) yield break;
        ConsentQuestion.Ask();
    }

    private void OnWakeup(bool success)
    {
        if (success && !Game.ValidClientVersion) Run(DelayedOpenNewVersionPopup());
    }

    private IEnumerator DelayedOpenNewVersionPopup()
    {
        while (!m_startScreensPushed) yield return null;
        if (m_hasToldOfNewVersion) yield break;       // the service says so at each return to the game
        m_hasToldOfNewVersion = true;
        Game.ScreenManager.OpenPopup(Game.k_newVersionPopupName, new UINewVersionPopup.NewVersionPopupData("NEW_VERSION_TITLE", "UPDATE_BODY"));
    }
}
