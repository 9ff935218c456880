using Engine;

namespace BobbleRally;

public static class SystemDialog
{
    extension(BraskCore)
    {
        /// <summary>
        /// A question outside the game's own run of screens, with texts that are ready to read. Without a second button it only
        /// tells. While one is open, others are dropped and never answered.
        /// </summary>
        public static void ShowSystemDialog(string title, string message, string trueButton, string? falseButton, Action<bool>? completionHandler)
        {
            var state = World.Current.Own<State>();
            if (state.IsOpen) return;
            var question = new UIConfirmationPopup.ConfirmationPopupData($"~{title}", $"~{message}", () => Answer(true), () => Answer(false));
            question.SetConfirmationText($"~{trueButton}");
            question.SetCancelText($"~{falseButton}");
            question.SetOneButton(falseButton == null);
            state.IsOpen = Game.ScreenManager.OpenPopup(Game.k_confirmationPopupName, question) != null;

            void Answer(bool answer)
            {
                state.IsOpen = false;
                completionHandler?.Invoke(answer);
            }
        }
    }

    private sealed class State
    {
        public bool IsOpen { get; set; }
    }
}
