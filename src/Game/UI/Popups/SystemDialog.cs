using Engine;

namespace BobbleRally;

public static class SystemDialog
{
    extension(BraskCore)
    {
        /// <summary>
        /// A question to the player in texts that have already been translated. Without a second button it is only a message. While one is open,
        /// others are ignored and never answered. If it closes without an answer, the answer is no.
        /// </summary>
        public static void ShowSystemDialog(string title, string message, string trueButton, string? falseButton, Action<bool>? completionHandler)
        {
            if (World.Current.Own<State>().Pending != null) return;
            var dialog = new Dialog(completionHandler);
            var question = new UIConfirmationPopup.ConfirmationPopupData($"~{title}", $"~{message}", () => dialog.Answer(true), () => dialog.Answer(false));
            question.SetConfirmationText($"~{trueButton}");
            question.SetCancelText($"~{falseButton}");
            question.SetOneButton(falseButton == null);
            if (Game.ScreenManager.OpenPopup(Game.k_confirmationPopupName, question) is { } popup) dialog.Begin(popup);
        }
    }

    private sealed class State
    {
        public Dialog? Pending { get; set; }
    }

    private sealed class Dialog(Action<bool>? completionHandler)
    {
        private readonly State m_state = World.Current.Own<State>();
        private RouterSubscription? m_closing;

        public void Begin(PopupBase popup)
        {
            m_state.Pending = this;
            // A button answers right after it has closed the popup. A change of screens doesn't, so the answer is then given here.
            m_closing = EventRouter.Global.Subscribe((_, closed) =>
            {
                if (closed == popup) popup.World.Post(() => Answer(false));
            }, UIEventCode.Popup_Closed);
        }

        public void Answer(bool answer)
        {
            m_closing?.Dispose();
            if (m_state.Pending != this) return;
            m_state.Pending = null;
            completionHandler?.Invoke(answer);
        }
    }
}
