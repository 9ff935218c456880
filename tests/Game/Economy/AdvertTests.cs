/*
 * Checks what advertisements do to the game: that a film's reward comes exactly once, that screens
 * wait for the end of a film, and how often films and offers appear. The tests run a HeadlessGame
 * with simulated adverts, or with SlowNetwork, which pays when a test says so. For the rewards,
 * Open leads the game to one of five buttons, RewardOf and Count tell what is promised and what
 * the player has, and Watch ends the film in the chosen way. Clock lets a test move the day.
 */
using Engine;
using static BobbleRally.Tests.Adverts;

namespace BobbleRally.Tests;

public sealed class AdvertTests
{
    /// <summary>
    /// Pairs each of the five places with every way in which a film can end.
    /// </summary>
    public static TheoryData<string, End> AllFilms => new(
        from place in (string[])["top bar", "gift", "upgrade", "offer", "life"] from end in Enum.GetValues<End>() select (place, end));

    /// <summary>Players keep what they have earned if they close the window. If a network pays later, they get the reward then, but only once.</summary>
    [Theory]
    [MemberData(nameof(AllFilms))]
    public void A_film_pays_once_and_only_those_who_have_seen_all_of_it(string place, End end)
    {
        // The folder outlives the first game, so the second one further down starts from what the
        // first has saved.
        using var folder = new TestFolder();
        var day = new Day(won: 1, lives: 0);
        int before, reward;
        using (var game = day.Open(folder.Path, Adverts.Add))
        {
            var button = Open(game, place);
            // This has to wait until the button is open, as opening the gift already awards
            // something. The reward must be read before the film, since the popup that knows it
            // may be gone afterwards.
            before = Count(place, day);
            reward = RewardOf(place);
            game.Click(button.Owner);
            game.Watch(end);
            // After these three ends the game goes on and can be checked at once. The others need
            // a new start of the game.
            if (end is End.Watched or End.ClosedEarly or End.BrokeOff)
            {
                Assert.Equal(end == End.Watched ? before + reward : before, Count(place, day));
                AssertNobodyWaits(place, button, end);
                if (place == "top bar") return;
                // The network now reports the reward twice. After a film that was watched, both
                // reports must change nothing. After one that was closed early or broke off, the
                // first pays late and the second doesn't, so the total is the same.
                for (int i = 0; i < 2; i++) BraskAds.Get.TellReward(BraskAds.Get.AdZones.First(zone => zone.Placement == PlacementOf(place)).Reward, 1);
                Assert.Equal(before + reward, Count(place, day));
                return;
            }
        }
        using var next = day.Open(folder.Path, Adverts.Add);
        // The first game is closed here, and the new one must have kept the reward if the window
        // was closed. After the remaining ends, nothing was earned.
        Assert.Equal(end == End.WindowClosed ? before + reward : before, Count(place, day));
        // A film that never came to its end must not leave the player's sound switched off.
        Assert.False(Game.Settings.IsSoundMuted());
    }

    /// <summary>Some networks pay when the player has long gone on, and report it twice.</summary>
    [Fact]
    public void Each_film_pays_once_however_late_and_often_its_network_says_so()
    {
        var network = new SlowNetwork();
        using var game = HeadlessGame.Open(prepare: world =>
        {
            new FakeService().Join(world);
            world.Own<Providers>().Use<IAdProviderStrategy>(new IronsourceStrategy(network));
        });
        int offers = 0;
        // Both films end without a payment, so two rewards are still owed when the next film is
        // shown.
        for (int film = 0; film < 2; film++)
        {
            Assert.True(Game.AdsManager.WatchForReward(AdsManager.ZoneType.RewardPopup, earned => offers += earned));
            game.Run(1);
        }
        Assert.True(Game.AdsManager.ShowAdIfRequired(AdsManager.ZoneType.Default));
        int gems = Currency.GetBalance(Currency.k_premium);
        for (int report = 0; report < 4; report++)
        {
            network.Pay(new AdPayment("Reward_PopUp", "Timed Offer", 1));
            network.Pay(new AdPayment("Premium", Currency.k_premium, 40));
        }
        // Each kind is reported four times. Two offers were seen, so two of their reports count.
        // The 40 gems come once.
        Assert.Equal((2, gems + 40), (offers, Currency.GetBalance(Currency.k_premium)));
    }

    [Fact]
    public void A_film_runs_beside_a_banner()
    {
        using var game = Open(out _);
        BraskAds.Get.CacheBanner();
        // Twice the loading time, so that the banner is surely there.
        game.Run(2 * k_loading);
        Assert.True(BraskAds.Get.ShowBanner());
        int earned = 0;
        Assert.True(Game.AdsManager.WatchForReward(AdsManager.ZoneType.GiftDoubler, amount => earned = amount));
        game.Watch(End.Watched);
        Assert.Equal(1, earned);
    }

    [Fact]
    public void A_life_that_is_earned_while_the_window_is_minimised_comes_when_the_player_is_back()
    {
        var day = new Day(won: 1, lives: 0);
        using var game = day.Open(prepare: Adverts.Add);
        game.Click(Open(game, "life").Owner);
        game.Run(1);
        game.World.SetBackground(true);
        BraskAds.Get.TellReward(BraskAds.Get.AdZones.First(zone => zone.Placement == "Life").Reward, 1);
        // The reward was reported while the window was in the background, and the life must not be
        // asked for before the player returns.
        Assert.DoesNotContain(Day.AddLives, day.Asked);
        game.World.SetBackground(false);
        game.Tap(Key.Escape);
        game.RunUntil(() => day.Asked.Contains(Day.AddLives));
        game.Run(1);
        Assert.IsNotType<UIDailyChallengeNoLivesPopup>(Game.ScreenManager.TopPopup);
    }

    /// <summary>The screen goes on only after the advertisement has ended.</summary>
    [Theory]
    [InlineData("results", End.Watched)]
    [InlineData("results", End.ClosedEarly)]
    [InlineData("results", End.BrokeOff)]
    [InlineData("pause", End.ClosedEarly)]
    [InlineData("pause", End.BrokeOff)]
    public void Between_two_screens_the_game_stands_still_and_then_goes_on(string screen, End end)
    {
        using var game = Races.Open(world =>
        {
            new FakeService().Join(world);
            Adverts.Add(world);
        });
        Races.SkipTutorials();
        // With both limits at 0, an advertisement may come after the very first race.
        BraskAnalytics.Get.Receive(new Dictionary<string, string> { ["SessionsBeforeFirstAd"] = "0", ["RacesBeforeFirstAd"] = "0" });
        Game.AdsManager.CacheAd(AdsManager.ZoneType.AfterRace);
        if (screen == "results") game.DriveAndDie(metres: 10);
        // Either way the advertisement gets time to load: during the crash and its results, or
        // while the game waits before the drive.
        game.Run(screen == "results" ? 4 : 2 * k_loading);
        if (screen == "results") game.Find<UIEndOfRunScreen>().OnHomeClicked();
        else
        {
            game.Hold(Key.Right);
            game.Run(1);
            game.Release(Key.Right);
            game.Tap(Key.P);
            game.Run(1);
            game.Click(game.World.FindObject("Restart")!);
        }
        // The screen beneath the advertisement is remembered. If it is still the same half a
        // second later, the game has waited for the film.
        string below = Game.ScreenManager.FocusedScreen!.Owner.Name;
        game.Run(0.5);
        Assert.Equal(below, Game.ScreenManager.FocusedScreen!.Owner.Name);
        game.Watch(end);
        game.Run(1);
        Assert.Equal((screen == "results" ? nameof(UIHomeScreen) : nameof(UIHudScreen), false),
            (Game.ScreenManager.TopScreenName, Game.ScreenManager.IsPopupShowing));
        // An advertisement that broke off or was closed early counts as seen, and counts once.
        Assert.Equal(1, UsageCounters.Get.NumInterstitialsSeen);
    }

    /// <summary>After some advertisements, a popup tells the player how to get rid of them, and then leads on.</summary>
    [Theory]
    [InlineData("Cancel")]
    [InlineData("Shop")]
    public void Who_has_seen_many_adverts_hears_of_the_way_out(string choice)
    {
        using var game = Races.Open(world =>
        {
            new FakeService().Join(world);
            LocalShop.AddTo(world);
            Adverts.Add(world);
        });
        Races.SkipTutorials();
        BraskAnalytics.Get.Receive(
            new Dictionary<string, string> { ["SessionsBeforeFirstAd"] = "0", ["RacesBeforeFirstAd"] = "0", ["AdsPerPurchaseMessage"] = "2",
                ["ShowUpsell"] = "false" });
        // The message is due after two advertisements. This counts the first by hand, so the one
        // after the race is the second.
        UsageCounters.Get.CountInterstitial();
        Game.AdsManager.CacheAd(AdsManager.ZoneType.AfterRace);
        game.DriveAndDie(metres: 10);
        game.Run(4);
        game.Find<UIEndOfRunScreen>().OnHomeClicked();
        game.Run(0.5);
        game.Watch(End.ClosedEarly);
        Assert.Equal(nameof(UIAdsMessagePopup), Game.ScreenManager.TopPopupName);
        game.Click(game.World.FindObject(choice)!);
        game.Run(2);
        if (choice == "Shop")
        {
            Assert.Equal(nameof(UIShopScreen), Game.ScreenManager.TopScreenName);
            // From the shop, the way must lead on to the home screen, where the other choice ends
            // at once.
            game.Tap(Key.Escape);
            game.Run(1);
        }
        Assert.Equal((nameof(UIHomeScreen), false, false), (Game.ScreenManager.TopScreenName, Game.ScreenManager.IsPopupShowing, Game.AdsManager.IsMessageDue));
    }

    /// <summary>
    /// What comes after each of ninety races, and of ten more on the next day: an advertisement between two screens (A), an offer (O) or nothing.
    /// An advertisement that still has to load is shown one race later.
    /// </summary>
    [Theory]
    [InlineData("has bought nothing",
        "..A.A.A.A.A.A.A.A.AO .A.A.A.A.A.A.A.A.A.A O.A.A.A.A.A.A.A.A.AO .A.A.A.A.A.A.A.A.A.A .A.A.A.A.A O.A.A.A.AO")]
    [InlineData("has bought something",
        "...................O ...................O ...................O .................... .......... O........O")]
    [InlineData("wants no offers",
        "..A.A.A.A.A.A.A.A.A. A.A.A.A.A.A.A.A.A.A. A.A.A.A.A.A.A.A.A.A. A.A.A.A.A.A.A.A.A.A. A.A.A.A.A. A.A.A.A.A.")]
    public void Offers_come_after_many_races_and_so_many_a_day(string player, string expected)
    {
        using var game = Open(out var clock);
        BraskAnalytics.Get.Receive(new Dictionary<string, string> { ["SessionsBeforeFirstAd"] = "1" });
        if (player == "has bought something") BraskStore.Get.CompletePurchase("gem_pack_1", isActualSale: true);
        Game.Settings.DisableAdOffers = player == "wants no offers";
        var afterRace = new AfterRace(() => { });
        string story = "";
        for (int race = 1; race <= 100; race++)
        {
            // At most three offers come in a day. Who has bought something gets them after races
            // 20, 40 and 60, and none at 80. The new day begins here, so race 91 brings one and
            // race 100 the next.
            if (race == 91) clock.Now = clock.Now.AddDays(1);
            game.Run(2 * k_loading);
            Game.IncNumRacesThisSession();
            // Nothing else may claim this moment, or the letter below would tell of something
            // other than adverts.
            Assert.False(afterRace.Show(CauseOfDeath.None, hasFinished: false, stage: null));
            // The offer is tried first, and an advertisement only if there was none, so a race is
            // never followed by both.
            story += afterRace.OfferFilm() ? 'O' : Game.AdsManager.ShowInterstitial() ? 'A' : '.';
            // Whatever appeared is closed, so that it can't stand in the way of the next race.
            if (story[^1] == 'A') game.Watch(End.ClosedEarly);
            if (story[^1] == 'O') game.Find<UITimedOfferPopup>().OnCancelClicked();
            // The blanks match those in the expected strings, which have blocks of twenty races
            // and, around the change of day, of ten.
            if (race is 20 or 40 or 60 or 80 or 90) story += ' ';
        }
        Assert.Equal(expected, story);
    }

    /// <summary>After the correction, the day with too many offers is in the future and no longer counts.</summary>
    [Fact]
    public void Offers_come_again_when_a_clock_that_was_ahead_is_set_right()
    {
        using var game = Open(out var clock);
        clock.Now = clock.Now.AddDays(30);
        // Three offers use up the day's share. The 80 races below are enough for a fourth, so the
        // day alone holds it back.
        for (int offer = 0; offer < 3; offer++) Game.AdsManager.IncrementRewardPopupsShown();
        for (int race = 0; race < 80; race++) Game.IncNumRacesThisSession();
        Assert.False(Game.AdsManager.CanShowTimeRewardPopup);
        clock.Now = clock.Now.AddDays(-30);
        Assert.True(Game.AdsManager.CanShowTimeRewardPopup);
    }

    /// <summary>
    /// The world takes its time from this clock, so a test that sets Now moves the game to another
    /// day. The player is let in before the game is returned.
    /// </summary>
    private static HeadlessGame Open(out Clock clock)
    {
        clock = new Clock();
        var game = HeadlessGame.Open(setup: new WorldSetup { Clock = clock }, prepare: world =>
        {
            new FakeService().Join(world);
            Adverts.Add(world);
        });
        game.LetPlayerIn();
        return game;
    }

    /// <summary>
    /// Leads the game to the button that starts a film at this place, and waits until it can be
    /// clicked.
    /// </summary>
    private static Button Open(HeadlessGame game, string place)
    {
        if (place is "top bar" or "upgrade")
        {
            Game.ScreenManager.SwitchTo(Game.k_vehicleSelectScreenName);
            game.Run(1);
        }
        switch (place)
        {
            case "top bar": return UITopBar.Instance!.AdvertButton;
            case "gift":
                Game.Player.GiftManager.StartGiftFromIndex(0);
                // The gift must have been started before it can be awarded. RewardOf later reads
                // it as the last one awarded.
                Game.Player.GiftManager.AwardGift(repeatLastGift: false);
                Game.ScreenManager.OpenPopup(UIGiftPopup.k_name, new UIGiftPopup.GiftPopupData("", "", null));
                game.Run(5);
                return game.Find<UIGiftPopup>().m_doubleButton;
            case "upgrade":
                // Row 1 belongs to the tyres, whose level is what Count reads for this place.
                var row = game.Find<UIVehicleScreen>().m_upgradeInfoUIs[1];
                row.WatchToEarnActive = true;
                row.OnClicked();
                game.Run(1);
                return game.Find<UIUpgradePopup>().WatchAdToUpgradeButton;
            case "offer":
                Game.ScreenManager.OpenPopup(UITimedOfferPopup.k_name,
                    new UITimedOfferPopup.TimedOfferPopupData(() => Game.ScreenManager.SwitchTo(Game.k_mapScreenName)));
                game.Run(1);
                return game.Find<UITimedOfferPopup>().m_watchAdButton;
            default:
                Game.ScreenManager.SwitchTo(Game.k_dailyChallengeScreenName);
                game.Run(4);
                // The day was made without lives, so asking for the next race opens the popup that
                // offers one.
                game.Find<UIDailyRaceScreen>().OnNextRace();
                game.RunUntil(() => Game.ScreenManager.TopPopup is UIDailyChallengeNoLivesPopup { HasTransitionedIn: true });
                return game.Find<UIDailyChallengeNoLivesPopup>().m_watchAdButton;
        }
    }

    private static int Count(string place, Day day) => place switch
    {
        "upgrade" => Game.Player.Truck!.TyresUpgrade.Level,
        "life" => Game.DailyChallengeManager.LifesToSync + day.Asked.Count(name => name == Day.AddLives),
        _ => Currency.GetBalance(Currency.k_premium),
    };

    /// <summary>
    /// Gifts, offers and the top bar say themselves how many gems they give. An upgrade is one
    /// level, and a life is one life.
    /// </summary>
    private static int RewardOf(string place) => place switch
    {
        "top bar" => BraskAds.Get.AdZones[0].Amount,
        "gift" => Game.Player.GiftManager.LastAwardedGift!.GetPremiumCurrency!.Quantity,
        "offer" => World.Current.Find<UITimedOfferPopup>()!.ChosenOffer.Premium,
        _ => 1,
    };

    /// <summary>
    /// After an offer, the map must be free of popups. Elsewhere the button must work again if
    /// nothing was earned, and must be gone or out of use after a reward. The top bar's button
    /// works again in either case.
    /// </summary>
    private static void AssertNobodyWaits(string place, Button button, End end)
    {
        if (place == "offer") Assert.Equal((nameof(UIMapScreen), false), (Game.ScreenManager.TopScreenName, Game.ScreenManager.IsPopupShowing));
        else if (end != End.Watched || place == "top bar") Assert.True(button.IsUsable);
        else Assert.False(button.IsAlive() && button.IsUsable);
    }

    /// <summary>
    /// The last arm serves the offer, as the test of the top bar ends before it asks for a
    /// placement.
    /// </summary>
    private static string PlacementOf(string place) => place switch { "gift" => "Gift_Doubler", "upgrade" => "Upgrade", "life" => "Life", _ => "Reward_PopUp" };

    /// <summary>
    /// Begins at the real time and then stands still until a test sets it.
    /// </summary>
    private sealed class Clock : TimeProvider
    {
        public DateTimeOffset Now { get; set; } = DateTimeOffset.UtcNow;

        public override DateTimeOffset GetUtcNow() => Now;
    }

    /// <summary>Its films are over at once, and pay later.</summary>
    private sealed class SlowNetwork : IAdMediation
    {
        public event Action<BraskAds.AdType>? Opened, Closed;
        /// <summary>
        /// The interface demands these events, but this network raises none of them, so their
        /// handlers aren't kept.
        /// </summary>
        public event Action<BraskAds.AdType, bool>? AvailabilityChanged { add { } remove { } }
        public event Action<AdPayment>? Rewarded;
        public event Action<BraskAds.AdType, AdError>? ShowFailed { add { } remove { } }
        public event Action<BraskAds.AdType, AdError>? LoadFailed { add { } remove { } }

        public void Start(BraskAds.Configuration configuration) { }
        /// <summary>
        /// Films count as ready without any loading.
        /// </summary>
        public bool IsAvailable(BraskAds.AdType type) => true;
        public void Load(BraskAds.AdType type) { }

        /// <summary>
        /// Opens and closes within one call and reports no reward. That is left to Pay, which a
        /// test can call as late and as often as it likes.
        /// </summary>
        public void Show(BraskAds.AdType type, string? placement)
        {
            Opened?.Invoke(type);
            Closed?.Invoke(type);
        }

        public void Pay(AdPayment payment) => Rewarded?.Invoke(payment);
        public void Hide(BraskAds.AdType type) { }
        public void SetConsent(bool isGiven) { }
        public void SetPaused(bool isPaused) { }
    }
}
