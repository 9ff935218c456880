namespace BobbleRally;

public sealed partial class BraskCore
{
    private bool m_isDialogOpen;

    /// <summary>
    /// A question outside the game's own run of screens, with texts that are ready to read. Without a second button it only
    /// tells. While one is open, others are dropped and never answered.
    /// </summary>
    public static void ShowSystemDialog(string title, string message, string trueButton, string? falseButton, Action<bool>? completionHandler)
    {
        var core = Get;
        if (core.m_isDialogOpen) return;
        var question = new UIConfirmationPopup.ConfirmationPopupData($"~{title}", $"~{message}", () => Answer(true), () => Answer(false));
        question.SetConfirmationText($"~{trueButton}");
        question.SetCancelText($"~{falseButton}");
        question.SetOneButton(falseButton == null);
        core.m_isDialogOpen = Game.ScreenManager.OpenPopup(Game.k_confirmationPopupName, question) != null;

        void Answer(bool answer)
        {
            core.m_isDialogOpen = false;
            completionHandler?.Invoke(answer);
        }
    }
}
