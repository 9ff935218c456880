/*
 * Opens a screen or popup by its name and supplies what a popup needs to show. The table
 * s_contents maps popup names to functions that make sample content from the current game;
 * ContentOf runs one of them and Show takes the result, as Album does for each picture. The game
 * must be loaded, and much of the content needs a player with a vehicle. Answer makes callbacks
 * that only note a word in a list of the current world, where a test can read what was pressed.
 */
using Engine;

namespace BobbleRally.Studio;

/// <summary>Every screen and popup by its name, for whoever visits all of them: pictures and tests.</summary>
internal static class AnyScreen
{
    /// <summary>Who wants to see it has to keep it in the <see cref="PictureCache"/>.</summary>
    public const string k_promotedPicture = "https://example.org/puddle-post.png";

    /// <summary>For popups that make no sense without something to show. What the player answers there stands in the world's own list.</summary>
    private static readonly Dictionary<string, Func<PopupData?>> s_contents = new()
    {
        [Game.k_confirmationPopupName] = () => Question("SAVE_FAILED_TITLE", "SAVE_FAILED_BODY", "disk"),
        [Game.k_twoButtonConfirmationPopupName] = () => Question("CONNECTION_ERROR_TITLE", "RACE_LIST_SYNC_FAIL", "globe", "BUTTON_RETRY", "BUTTON_LEAVE"),
        ["PurchasePopup"] = () => VehicleUnlocking.QuestionOf(Next, 3_500, Answer("yes")),
        [ConsentQuestion.k_name] = () => Question(
            "CONSENT_TITLE", "", yes: "CONSENT_YES", no: "BUTTON_NO_THANKS", facts: ConsentQuestion.ListFacts(tellsOfPlay: true, hasAdverts: true)),
        [UIAddFriendPopup.k_invitationPopupName] = () => Question(
            "INVITATION_TITLE", "~race.example.org", yes: "INVITATION_GO", no: "NETWORK_NOT_NOW", facts: UIAddFriendPopup.s_warnings),
        [CommonPopups.k_chestNews] = () => Question("STUNT_CHEST_TITLE", "STUNT_CHEST_FILL"),
        [RateApp.k_popup] = () => Question("RATE_APP_TITLE", "RATE_APP_POPUP2", yes: "BUTTON_YES", no: "BUTTON_NO"),
        [UIDailyChallengeInfoPopup.k_name] = () => Question("POPUP_DAILY1_TITLE", "POPUP_DAILY1_BODY"),
        [UIDailyChallengeInfoPopup.k_superchargedName] = () => Question("POPUP_DAILY2_TITLE", "POPUP_DAILY2_BODY"),
        [Game.k_dailyChallengeNoLivesPopupName] = () => Question("DAILY_VANTOR_LOSE", "DAILY_OUT_OF_LIVES", no: "BUTTON_MENU"),
        [Game.k_newVersionPopupName] = () => new UINewVersionPopup.NewVersionPopupData("NEW_VERSION_TITLE", "UPDATE_BODY"),
        [Game.k_sunsetPopup] = () => new UISunsetPopup.SunsetPopupData("POPUP_SUNSET_DEC_TITLE", "POPUP_SUNSET_DEC_BODY"),
        [Game.k_notEnoughPopupScreenName] = () => new NotEnoughPopupData("POPUP_YOU_NEED", "", 850, 850, Game.Player.Truck!.Name, Answer("yes"), null),
        [Game.k_notEnoughPremiumPopupScreenName] = () =>
        {
            // The text of the button isn't among these arguments, so it is set before the content
            // is handed out.
            var shortage = new NotEnoughPopupData("POPUP_YOU_NEED", "", 1_200, 1_200, "", Answer("yes"), null);
            shortage.SetConfirmationText("STORE_TITLE");
            return shortage;
        },
        [Game.k_addFriendPopupScreenName] = () => new UIAddFriendPopup.AddFriendPopupData(Answer("closed")),
        [UIFriendAddedPopup.k_name] = () => new UIFriendAddedPopup.FriendAddedPopupData(
            "~" + BraskCore.LocaliseFormat("FRIEND_CHOOSE_NAME", "Juno"), true, "", 2, "Juno"),
        [Game.k_upgradePopupName] = () => new UIUpgradePopup.UpgradePopupData(
            "UPGRADES_SPEED_TITLE", "UPGRADES_SPEED_DESC", Game.Player.Truck!.EngineUpgrade, "UPGRADE_ENGINE", false, Answer("yes"), null, Answer("no")),
        [UIPrestigePopup.k_name] = () => new UIPrestigePopup.PrestigePopupData(Garage.Choice.Truck, Answer("yes"), Answer("no")),
        [UIVehicleCloseupPopup.k_name] = () => new UIVehicleCloseupPopup.VehicleCloseupPopupData("~Vossik", "", Game.Player.Truck!),
        [UITutorialPopup.k_tutorialGasPopupName] = () => new UITutorialPopup.TutorialPopupData("", "TUTORIAL_GAS_BODY", Answer("yes")),
        [UITutorialPopup.k_tutorialBrakePopupName] = () => new UITutorialPopup.TutorialPopupData("", "TUTORIAL_BREAK_BODY", Answer("yes")),
        [UITutorialPopup.k_tutorialMascotPopupName] = () => new UITutorialPopup.TutorialPopupData("", "TUTORIAL_PROTECT_THIS", Answer("yes")),
        [UISetUnlockPopup.k_name] = () => new UISetUnlockPopup.SetUnlockPopupData(Game.SetLibrary.Sets[^1], Answer("yes"), Answer("no")),
        [UIMedalsPopup.k_name] = () => new UIMedalsPopup.MedalsPopupData(UIMedalsPopup.Page.Medals),
        [UIUpsellPopup.k_name] = () => Game.Products.GetProducts(Products.Type.k_eVehicle) is [var offer, ..]
            ? new UIUpsellPopup.UpsellPopupData(offer, Answer("closed")) : null,
        // That of the largest world.
        [UIUpsellSetPopup.k_name] = () => Game.Products.GetProductForID(Products.k_upsellAllSet2) is { } offer
            ? new UIUpsellSetPopup.UpsellSetPopupData(offer, [.. Game.SetLibrary.Sets[1].Trucks], Answer("closed")) : null,
        [UITimedOfferPopup.k_name] = () => new UITimedOfferPopup.TimedOfferPopupData(Answer("closed")),
        [UINewMultiplayerChallengePopup.k_name] = () => new UINewMultiplayerChallengePopup.Data("MP_SELECT_FRIEND", "", Answer("yes"), Answer("no")),
        [UIWorldOpening.k_name] = () => new UIWorldOpening.WorldOpeningData(Game.SetLibrary.Sets[1], Answer("closed")),
        [UICarUnlock.k_name] = () => new UICarUnlock.CarUnlockPopupData("", "", Game.Player.Truck!.Name, Answer("closed")),
        [UIXPromoPopup.k_name] = () => new UIXPromoPopup.XPromoPopupData(
            new Promotion
            {
                Name = "Puddle Post", Description = "PROMO_PUDDLE_POST", ButtonText = "PROMO_LOOK", DisplayButton = true, AssetUrl = k_promotedPicture,
            },
            new GetPromotionResponse()),
        [UIGiftPopup.k_name] = () =>
        {
            // The popup's data doesn't carry the gift, so it is awarded first. This changes the
            // player: each request for the content awards again.
            Game.Player.GiftManager.AwardGift(repeatLastGift: false);
            return new UIGiftPopup.GiftPopupData("GIFT_TITLE", "GIFT_BODY", Answer("taken"));
        },
        [UIStuntChestPopup.k_name] = () =>
            new UIStuntChestPopup.StuntPopupData("STUNT_CHEST_TITLE", "", Game.Player.StuntTracker.IssueReward(), Answer("taken")),
        [UIFinale.k_name] = () => new UIFinale.FinaleData("RESULT_COURSE_COMPLETE", "RESULT_ALL_STARS_HOW", hasAllStars: true, Answer("celebrated")),
        [Game.k_dailyChallengePrizePopopName] = () => new UIDailyRacePrizes.PrizesData(),
        [Game.k_superchargedPrizePopopName] = () =>
        {
            var tokens = new UIDailyQuellonReward.QuellonData();
            // One below the maximum, so that together with the 1 passed beside it the maximum is
            // just reached: 4 and 1 if it is 5.
            int least = Game.DailyChallengeManager.MaxSuperchargedTokens - 1;
            // The callback ignores its two values. Answer only makes the action; the last pair of
            // brackets runs it.
            tokens.SetInfo(least, 1, Game.Player.Truck!.Name, 0, 0, supercharged: true, (_, _) => Answer("collected")());
            return tokens;
        },
    };

    /// <summary>
    /// The screen is only looked up, not opened, and anew at each use, so none is kept from an
    /// earlier world. It has to be in the collection already.
    /// </summary>
    public static UIVehicleScreen Garage => (UIVehicleScreen)Game.ScreenManager.ScreenCollection!.FindScreen(Game.k_vehicleSelectScreenName)!;

    /// <summary>
    /// The first vehicle still locked, in the order of the library; after Album has unlocked the
    /// first five, that is the sixth at the earliest. With none locked it is the player's own, so
    /// that there is something to show.
    /// </summary>
    private static Truck Next => Game.SetLibrary.Trucks.FirstOrDefault(static truck => !truck.IsUnlocked) ?? Game.Player.Truck!;

    /// <summary>
    /// The content is made at the call and not with the table, because it depends on the player's
    /// state at that time. Null comes from a name without an entry, and from an offer whose product
    /// isn't found. Some entries change the game, so call this once for each showing.
    /// </summary>
    public static PopupData? ContentOf(string popup) => s_contents.GetValueOrDefault(popup)?.Invoke();

    /// <summary>None for a template of something else.</summary>
    public static ScreenBase? Show(string name, PopupData? content = null)
    {
        // What isn't a screen is taken for a popup. Only popups get the content; for a screen it
        // is ignored.
        if (!Game.ScreenManager.HasScreen(name)) return Game.ScreenManager.OpenPopup(name, content);
        // No switch to a screen that is on top already, nor to the parent screen, which is only
        // looked up.
        if (name != Game.k_parentScreenName && name != Game.ScreenManager.TopScreen!.Owner.Name) Game.ScreenManager.SwitchTo(name);
        return Game.ScreenManager.ScreenCollection!.FindScreen(name);
    }

    /// <param name="no">None: it is only a message.</param>
    private static UIConfirmationPopup.ConfirmationPopupData Question(
        string title, string body, Topic? topic = null, string yes = "BUTTON_OK", string? no = null, (string, string)[]? facts = null)
    {
        // Facts make the question risky, even an empty array of them; with null the list is empty
        // and the question isn't risky.
        var question = new UIConfirmationPopup.ConfirmationPopupData(
            title, body, Answer("yes"), Answer("no")) { Topic = topic, Facts = facts ?? [], IsRisky = facts != null };
        question.SetConfirmationText(yes);
        question.SetOneButton(no == null);
        if (no != null) question.SetCancelText(no);
        return question;
    }

    /// <summary>
    /// The world is looked up when the callback runs, not when the content is made, so the word
    /// lands in the list of the world that is current then.
    /// </summary>
    private static Action Answer(string answer) => () => World.Current.Own<List<string>>().Add(answer);
}
