using Engine;

namespace BobbleRally;

public sealed partial class ScreenManager
{
    private const string k_quitTitle = "PAUSE_QUIT";

    /// <summary>False disables the back key.</summary>
    public bool AllowBackButton { get; set; } = true;

    private void AnswerBackButton()
    {
        if (!AllowBackButton || !BraskInput.UI.WasBackPressed) return;
        if (FocusedScreen is { } screen && !screen.OnBackButton()) AskToQuit();
    }

    // The game is paused meanwhile. Afterwards it goes on only if it wasn't paused before.
    private void AskToQuit()
    {
        float timeScale = World.Time.Scale;
        var (title, body, topic) = BraskPlayerPrefs.CanSave
            ? (k_quitTitle, UIConfirmationPopup.k_popupConfirmationTitleKey, "moon")
            : ("SAVE_FAILED_TITLE", "SAVE_FAILED_BODY", "disk");
        bool isAsked = Game.Ask(new(title, body, () => World.WantsToQuit = true, () => World.Time.Scale = timeScale) { IsRisky = true, Topic = topic },
            "BUTTON_LEAVE", "BUTTON_MENU");
        if (isAsked) World.Time.Scale = 0;
    }
}
