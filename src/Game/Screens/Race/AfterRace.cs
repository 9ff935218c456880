namespace BobbleRally;

/// <summary>Shows the player something between a race and the next screen, but at most one thing. Afterwards it goes on by itself.</summary>
/// <param name="goOn">Continues to where the player was going.</param>
/// <param name="goOnWithPrize">The same after a stunt chest, whose prize may lead elsewhere.</param>
internal sealed class AfterRace(Action goOn, Action? goOnWithPrize = null)
{
    private const int k_mascotTutorial = 2;
    private const float k_tipped = 60;      // degrees

    private readonly RateApp m_rateApp = new(goOn);

    /// <summary>
    /// The number of races after which these popups come. Players usually learn to drive on the track; the popups are only for those who haven't.
    /// </summary>
    internal int m_gasTutorialRunCount = 6, m_brakeTutorialRunCount = 8, m_facebookTutorialRunCount = 9;
    internal string m_facebookTutorialStage = "Forest2";

    /// <summary>The shop has an offer for the player, so nothing else is offered.</summary>
    internal bool m_isUpsellPending;

    /// <summary>
    /// The first condition that is true decides, even if there is nothing to show then. A full stunt chest can wait, as it stays in the top bar.
    /// </summary>
    public bool Show(CauseOfDeath cause, bool hasFinished, StageInfo? stage)
    {
        var offer = PrepareUpsell();
        if (IsLessonDue(cause)) return ShowLesson(cause);
        if (IsSocialPromptDue()) return ShowSocialPrompt();
        if (stage is { NeedsVehicle: true }) return HintAtVehicle(stage);
        if (hasFinished && (Game.Player.HasNewsOfDuels || OpensMatches(stage))) return AnnounceMatches();
        if (offer != null)
        {
            BraskCore.Log("[UIEndOfRunScreen] - Showing upsell popup");
            return ShowUpsell(offer, goOn);
        }
        if (Game.Player.StuntTracker.IsBarFull) return OpenStuntChest();
        return hasFinished && m_rateApp.Ask();
    }

    /// <summary>For players who go to buy something: they get there before any news. Those of duels come only once, so they wait for the next race.</summary>
    public static void KeepNews(bool hasFinished, StageInfo? stage)
    {
        if (hasFinished && OpensMatches(stage) && OpenMatches()) Game.Player.HasNewsOfDuels = true;
    }

    /// <summary>
    /// After many races, offers gems and coins for watching an advertisement. Only if nothing else is shown, and no interstitial is about to come.
    /// </summary>
    public bool OfferFilm()
    {
        var ads = Game.AdsManager;
        if (m_isUpsellPending || !ads.CanShowTimeRewardPopup || Game.ScreenManager.IsPopupShowing || !BraskCore.IsInternetAvailable) return false;
        if (Game.ShouldShowInterstitials && !ads.IsAdZoneSuppressed(AdsManager.ZoneType.AfterRace) && ads.IsAdCached(AdsManager.ZoneType.AfterRace))
            return false;
        return ads.IsAdCached(AdsManager.ZoneType.RewardPopup)
            && Game.ScreenManager.OpenPopup(UITimedOfferPopup.k_name, new UITimedOfferPopup.TimedOfferPopupData(goOn)) != null;
    }

    /// <summary>The offer is a vehicle, or all vehicles of the second set.</summary>
    internal static bool ShowUpsell(Products.Product offer, Action? goOn) => offer.ProductType switch
    {
        Products.Type.k_eVehicle => Game.ScreenManager.OpenPopup(UIUpsellPopup.k_name, new UIUpsellPopup.UpsellPopupData(offer, goOn)) != null,
        Products.Type.k_eOther => Game.ScreenManager.OpenPopup(
            UIUpsellSetPopup.k_name, new UIUpsellSetPopup.UpsellSetPopupData(offer, [.. Game.SetLibrary.Sets[1].Trucks], goOn)) != null,
        _ => false,
    };

    /// <summary>Explains something that would have helped in this race, if the player hasn't learnt it on the track.</summary>
    private bool ShowLesson(CauseOfDeath cause)
    {
        if (IsMascotLessonDue(cause)) return Explain(UITutorialPopup.k_tutorialMascotPopupName, "TUTORIAL_PROTECT_THIS");
        bool isInverted = Game.Settings.InvertedControls;
        if (IsPedalTutorialDue(0)) return Explain(UITutorialPopup.k_tutorialGasPopupName, isInverted ? "TUTORIAL_GAS_BODY_INVERTED" : "TUTORIAL_GAS_BODY");
        if (!IsPedalTutorialDue(1)) return false;
        return HasTippedOver && !isInverted
            ? Explain(UITutorialPopup.k_tutorialBrakePopupName, "TUTORIAL_TIPPED_BODY", "TUTORIAL_TIPPED_TITLE")
            : Explain(UITutorialPopup.k_tutorialBrakePopupName, isInverted ? "TUTORIAL_BREAK_BODY_INVERTED" : "TUTORIAL_BREAK_BODY");
    }

    /// <summary>The vehicle has turned over backwards, as it does when the player holds the gas in the air. The angle of the wreck shows it.</summary>
    private static bool HasTippedOver =>
        Game.Player.Truck?.TruckController is { IsDead: true } wreck && MathF.IEEERemainder(wreck.RigidBodyNear.Angle, 360) > k_tipped;

    private bool IsLessonDue(CauseOfDeath cause) =>
        !IsFirstCrash(cause) && (IsMascotLessonDue(cause) || IsPedalTutorialDue(0) || IsPedalTutorialDue(1));

    /// <summary>The first crash should be funny, so nothing is explained after it.</summary>
    private static bool IsFirstCrash(CauseOfDeath cause) => cause == CauseOfDeath.Mascot && !Game.Player.HasCrashed;

    private bool IsMascotLessonDue(CauseOfDeath cause) =>
        cause == CauseOfDeath.Mascot && !UITutorialPopup.IsShown(k_mascotTutorial) && Game.SetLibrary.TotalNumRuns >= m_gasTutorialRunCount;

    private bool IsPedalTutorialDue(int index) =>
        !UITutorialPopup.IsShown(index) && Game.SetLibrary.TotalNumRuns >= (index == 0 ? m_gasTutorialRunCount : m_brakeTutorialRunCount);

    private bool Explain(string popup, string body, string title = "") =>
        Game.ScreenManager.OpenPopup(popup, new UITutorialPopup.TutorialPopupData(title, body, goOn)) != null;

    private bool IsSocialPromptDue() =>
        Game.DeviceSupportsFacebook && !Game.Player.IsChild && BraskCore.IsInternetAvailable
        && !BraskSocial.Get.IsLoggedIn(BraskSocial.ESocialProvider.k_eFacebook) && Game.SetLibrary.TotalNumRuns >= m_facebookTutorialRunCount
        && !UIFacebookPromptScreen.TutorialShown && Game.SetLibrary.FindStageByName(m_facebookTutorialStage).IsCompleted;

    private bool ShowSocialPrompt()
    {
        Game.ScreenManager.SwitchTo(Game.k_facebookPromptScreenName, () =>
        {
            UIFacebookPromptScreen.TutorialShown = true;
            goOn();
        });
        return true;
    }

    /// <summary>Recommends a better vehicle if the stage was designed for one.</summary>
    private bool HintAtVehicle(StageInfo stage)
    {
        if (stage.RequiredVehicle is not { } required || Game.Player.SelectedTruck is not { IsSupercharged: false } selected) return false;
        if (selected.Id >= required.Id) return false;
        EventRouter.Global.RouteEvent(GameEventCode.Vehicle_Recommended, required);
        return Game.ShowNews("BETTER_VEHICLE_TITLE", "~" + (required.IsUnlocked
            ? BraskCore.LocaliseFormat("BETTER_VEHICLE_BODY1", required.LocalisedName)
            : BraskCore.LocaliseFormat("BETTER_VEHICLE_BODY2", stage.PreviousVehicle?.LocalisedName, required.LocalisedName)), goOn, topic: new Snapshot(required).ToTopic());
    }

    private static bool OpensMatches(StageInfo? stage) =>
        stage != null && !Game.Player.HasUnlockedMultiplayer && Game.SetLibrary.GetNextStage(stage).Data.UnlockSetInMultiplayer;

    private bool AnnounceMatches()
    {
        if (!Game.Player.HasNewsOfDuels && !OpenMatches()) return false;
        Game.Player.HasNewsOfDuels = false;
        return Game.ShowNews("PVP_UNLOCKED_TITLE", "PVP_UNLOCKED_BODY", goOn, topic: "swords");
    }

    private static bool OpenMatches()
    {
        if (!BraskBackend.Get.IsOpen || !Game.ScreenManager.HasScreen(Game.k_multiplayerScreenName)) return false;
        Game.Player.HasUnlockedMultiplayer = true;
        EventRouter.Global.RouteEvent(GameEventCode.Duels_Unlocked);
        return true;
    }

    /// <summary>What the shop could offer to the player. Null if there is no shop.</summary>
    private Products.Product? PrepareUpsell()
    {
        bool isOnline = BraskCore.IsInternetAvailable;
        if (isOnline && !BraskStore.Get.IsStoreSetup) BraskStore.Get.RequestProductList();
        m_isUpsellPending = Game.HasShop && BraskAnalytics.GetABTestAttributeBool("ShowUpsell", true);
        if (!m_isUpsellPending || !BraskStore.Get.IsStoreSetup) return null;
        var offer = Game.Products.GetUpsell();
        m_isUpsellPending = offer != null && !offer.IsProduct(Products.k_upsellStarter);
        if (offer != null && !m_isUpsellPending) ArmStarterOffer(offer);
        return m_isUpsellPending && isOnline ? offer : null;
    }

    /// <summary>The offer for beginners isn't shown after a race. It waits in the garage.</summary>
    private static void ArmStarterOffer(Products.Product offer)
    {
        if (Game.Player is not { StarterUpsellActive: true, HasLearntToDrive: true }) return;
        offer.CanStillBeShown = false;
        Game.Products.StartUpsellTimer(offer);
    }

    private bool OpenStuntChest()
    {
        Game.Player.StuntTracker.LastChestForced = true;
        return UIStuntChestPopup.Open(goOnWithPrize ?? goOn) != null;
    }
}
