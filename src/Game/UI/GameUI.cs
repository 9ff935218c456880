using Engine;

namespace BobbleRally;

/// <summary>What this folder adds to <see cref="Game"/>.</summary>
public static class GameUI
{
    extension(Game)
    {
        public static ScreenManager ScreenManager => Game.Manager<ScreenManager>();

        // Small scenes have no such thing.
        public static GameCamera? GameCamera => World.Current.Find<GameCamera>();
        public static ProjectedShadow? ProjectedShadow => World.Current.Find<ProjectedShadow>();
        public static GamepadController? GameController => World.Current.Find<GamepadController>();

        /// <summary>Shows a popup with a single button. False when the popup can't open.</summary>
        public static bool ShowNews(string title, string body, Action? then = null, string popup = Game.k_confirmationPopupName, Topic? topic = null)
        {
            var news = new UIConfirmationPopup.ConfirmationPopupData(title, body, then) { Topic = topic };
            news.SetOneButton(true);
            return Game.ScreenManager.OpenPopup(popup, news) != null;
        }

        /// <summary>Asks the player a question. Both buttons say what they do. False when the popup can't open.</summary>
        public static bool Ask(UIConfirmationPopup.ConfirmationPopupData question, string yes, string no, string popup = Game.k_confirmationPopupName)
        {
            question.SetConfirmationText(yes);
            question.SetCancelText(no);
            return Game.ScreenManager.OpenPopup(popup, question) != null;
        }

        /// <summary>The title and the text of a popup about something that hasn't worked with the online service.</summary>
        /// <param name="body">What there is to say unless the player isn't even logged in.</param>
        public static (string Title, string Body) ExplainFailure(string body, string title = "CONNECTION_ERROR_TITLE") =>
            BraskBackend.Get.IsShutOut ? ("LOG_IN_FAILED_TITLE", "LOG_IN_FAILED") : (title, body);

        /// <summary>Shows them.</summary>
        public static void ShowFailure(string body, Action? then = null, string title = "CONNECTION_ERROR_TITLE")
        {
            (title, body) = Game.ExplainFailure(body, title);
            Game.ShowNews(title, body, then, topic: "globe");
        }

        /// <summary>Tells the player that something can't be done without the online service.</summary>
        public static void ShowNoInternetPopup()
        {
            if (BraskBackend.Get.IsOpen) Game.ShowNews("POPUP_SORRY", "INTERNET_UNAVAILABLE", topic: "globe");
            else Game.ShowNoAnswerPopup();
        }

        /// <summary>Tells the player that the online service doesn't answer. From that of a friend, there is a way back.</summary>
        public static void ShowNoAnswerPopup()
        {
            if (World.Current.Own<ServiceAccess>().Place is not { } place)
            {
                Game.ShowFailure("SERVER_UNAVAILABLE_BODY", title: "SERVER_UNAVAILABLE_TITLE");
                return;
            }
            var (title, body) = Game.ExplainFailure("~" + BraskCore.LocaliseFormat("PLACE_SILENT", place.IdnHost), "SERVER_UNAVAILABLE_TITLE");
            Game.Ask(new(title, body, static () => Game.ScreenManager.OpenPopup(Game.k_addFriendPopupScreenName)) { Topic = "globe" },
                "FRIEND_ADDED_TITLE", "BUTTON_OK", Game.k_twoButtonConfirmationPopupName);
        }
    }
}
