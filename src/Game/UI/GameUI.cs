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

        /// <summary>Tells the player that something can't be done without the online service.</summary>
        public static void ShowNoInternetPopup()
        {
            if (BraskBackend.Get.IsConnected) Game.ShowNews("POPUP_SORRY", "INTERNET_UNAVAILABLE", topic: "globe");
            else Game.ShowNoAnswerPopup();
        }

        /// <summary>Tells the player that the online service doesn't answer. From that of a friend, there is a way back.</summary>
        public static void ShowNoAnswerPopup()
        {
            if (World.Current.Own<ServiceAccess>().Place is not { } place)
            {
                Game.ShowNews("SERVER_UNAVAILABLE_TITLE", "SERVER_UNAVAILABLE_BODY", topic: "globe");
                return;
            }
            var news = new UIConfirmationPopup.ConfirmationPopupData(
                "SERVER_UNAVAILABLE_TITLE", "~" + BraskCore.LocaliseFormat("PLACE_SILENT", place.IdnHost),
                static () => Game.ScreenManager.OpenPopup(Game.k_addFriendPopupScreenName)) { Topic = "globe" };
            news.SetConfirmationText("FRIEND_ADDED_TITLE");
            news.SetCancelText("BUTTON_OK");
            Game.ScreenManager.OpenPopup(Game.k_twoButtonConfirmationPopupName, news);
        }
    }
}
