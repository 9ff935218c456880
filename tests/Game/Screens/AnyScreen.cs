using Engine;

namespace BobbleRally.Tests;

/// <summary>Every screen and popup by its name, for tests that visit all of them.</summary>
internal static class AnyScreen
{
    /// <summary>For popups that make no sense without something to show. What the player answers there stands in the world's own list.</summary>
    private static readonly Dictionary<string, Func<PopupData>> s_contents = new()
    {
        [Game.k_confirmationPopupName] = Question, [Game.k_twoButtonConfirmationPopupName] = Question, ["PurchasePopup"] = Question,
        ["ConsentPopup"] = Question,
        [Game.k_addFriendPopupScreenName] = () => new UIAddFriendPopup.AddFriendPopupData(Answer("closed")),
        [UIFriendAddedPopup.k_name] = () => new UIFriendAddedPopup.FriendAddedPopupData("~Juno", true, "", 2, "Juno"),
        [Game.k_upgradePopupName] = () => new UIUpgradePopup.UpgradePopupData(
            "~Engine", "~Faster", Game.Player.Truck!.EngineUpgrade, "UPGRADE_ENGINE", false, Answer("yes"), null, Answer("no")),
        [UIVehicleCloseupPopup.k_name] = () => new UIVehicleCloseupPopup.VehicleCloseupPopupData("~Vossik", "", Game.Player.Truck!),
        [UIGiftPopup.k_name] = () =>
        {
            Game.Player.GiftManager.AwardGift(repeatLastGift: false);
            return new UIGiftPopup.GiftPopupData("GIFT_TITLE", "GIFT_BODY", Answer("taken"));
        },
        [UIStuntChestPopup.k_name] = () =>
            new UIStuntChestPopup.StuntPopupData("STUNT_CHEST_TITLE", "", Game.Player.StuntTracker.IssueReward(), Answer("taken")),
        [UIFinale.k_name] = () => new UIFinale.FinaleData("RESULT_COURSE_COMPLETE", "RESULT_ALL_STARS_HOW", hasAllStars: true, Answer("celebrated")),
        [Game.k_dailyChallengePrizePopopName] = () => new UIDailyRacePrizes.PrizesData(),
        [Game.k_superchargedPrizePopopName] = () => new UIDailyQuellonReward.QuellonData(),
    };

    public static PopupData? ContentOf(string popup) => s_contents.GetValueOrDefault(popup)?.Invoke();

    /// <summary>None for a template of something else.</summary>
    public static ScreenBase? Show(string name, PopupData? content = null)
    {
        if (!Game.ScreenManager.HasScreen(name)) return Game.ScreenManager.OpenPopup(name, content);
        if (name != Game.k_parentScreenName && name != Game.ScreenManager.TopScreen!.Owner.Name) Game.ScreenManager.SwitchTo(name);
        return Game.ScreenManager.ScreenCollection!.FindScreen(name);
    }

    private static UIConfirmationPopup.ConfirmationPopupData Question() => new("~Sure?", "~Really?", Answer("yes"), Answer("no"));

    private static Action Answer(string answer) => () => World.Current.Own<List<string>>().Add(answer);
}
