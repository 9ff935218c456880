namespace BobbleRally;

/// <summary>What the screens' framework adds to <see cref="Game"/>.</summary>
public static class GameUI
{
    extension(Game)
    {
        public static ScreenManager ScreenManager => Game.Manager<ScreenManager>();
        public static GameCamera? GameCamera => Game.Manager<GameCamera>();
        public static ProjectedShadow? ProjectedShadow => Game.Manager<ProjectedShadow>();
        public static GamepadController? GameController => Game.Manager<GamepadController>();

        /// <summary>Nothing to choose, only to take note of. False when the popup can't open.</summary>
        public static bool ShowNews(string title, string body, Action? then = null, string popup = Game.k_confirmationPopupName)
        {
            var news = new UIConfirmationPopup.ConfirmationPopupData(title, body, then);
            news.SetOneButton(true);
            return Game.ScreenManager.OpenPopup(popup, news) != null;
        }

        /// <summary>Says why something can't be done without the service.</summary>
        public static void ShowNoInternetPopup()
        {
            if (BraskBackend.Get.IsConnected) Game.ShowNews("POPUP_SORRY", "INTERNET_UNAVAILABLE");
            else Game.ShowNoAnswerPopup();
        }

        /// <summary>The service has been asked, and is silent.</summary>
        public static void ShowNoAnswerPopup() => Game.ShowNews("SERVER_UNAVAILABLE_TITLE", "SERVER_UNAVAILABLE_BODY");
    }
}
