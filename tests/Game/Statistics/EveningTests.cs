/*
 * Compares two accounts of the same evening: the amounts in the events that the game reports, and
 * the balances in the purse. Play goes through races, a gift, a purchase, an upgrade, the race of
 * the day and a duel in one game, with Story as the sink for events. After each step, Compare adds
 * up the whole story so far and sets it against the purse. The steps build on each other's money
 * and screens, so their order matters. The service runs on a database in memory and on a clock
 * that follows the game.
 */
using System.Globalization;
using System.Text.RegularExpressions;
using BobbleRally.Backend;
using BobbleRally.Backend.Daily;
using BobbleRally.Backend.Storage;
using Engine;

namespace BobbleRally.Tests;

/// <summary>Plays an evening with the real online service, on a short, flat track. What its events tell must be what is in the purse.</summary>
public sealed partial class EveningTests
{
    private const string k_coins = "VossikCoins", k_tokens = "SuperchargedCoins";
    private const int k_length = 60, k_checkpoint = 300;

    [Fact]
    public async Task What_an_evening_has_earned_and_cost_is_told_to_the_coin()
    {
        var clock = new GameClock();
        await using var database = new SqliteDatabase(":memory:");
        var line = new WeakLine(new Service(database, new ServiceSetup(ShortTrack()) { Clock = clock }));
        Play(clock, line);
    }

    private static void Play(GameClock clock, WeakLine line)
    {
        var story = new Story();
        // The callback prepares the world before the first race: the clock gets its world, the
        // line joins the service to it, and events go to the story. The shop is told to sell, so
        // the later purchase goes through. The two checkpoints pay different amounts, which lets
        // the checks below tell 300 from 400.
        using var game = Races.Open(world =>
        {
            clock.World = world;
            world.Resources.Add("stages/Forest1", world.Resources.Find<StageData>("stages/Forest1")! with { Checkpoints = [new(40, k_checkpoint), new(50, 400)] });
            line.Join(world);
            world.Own<Providers>().Use<IEventSink>(story);
            LocalShop.AddTo(world).Next = LocalShop.Answer.Sell;
        }, new WorldSetup { Clock = clock });
        Races.SkipTutorials();
        Game.Player.HasCrashed = true;
        Game.DailyChallengeManager.HasPlayerEnteredVantorScreen = Game.DailyChallengeManager.HasSeenSCChallengeToday = true;

        game.DriveAndDie(metres: 30);
        StartAgain(game);
        Compare(story, "a lost race");
        game.Hold(Key.Right);
        // Breaks off only once there are coins, as a restart without any would prove nothing. What
        // was collected before it must still be told.
        game.RunUntil(() => Game.Level!.NormalCurrencyCollected > 0);
        game.Release(Key.Right);
        Pause(game, "Restart");
        Compare(story, "a race that began again");
        game.Hold(Key.Right);
        game.RunUntil(() => Game.ScreenManager.TopScreen is UIEndOfRunScreen { HasTransitionedIn: true });
        game.Release(Key.Right);
        StartAgain(game);
        Compare(story, "a won race with its checkpoint");
        Assert.Contains(story.Events, told => told.Name == "Race.Finished" && told.Values["PremiumCollected"] == $"{k_checkpoint}");
        game.Hold(Key.Right);
        game.RunUntil(() => Game.Level!.NormalCurrencyCollected > 0);
        game.Release(Key.Right);
        Pause(game, "Leave");
        Compare(story, "a race that the player has left");

        Visit(game, Game.k_homeScreenName);
        Game.Player.GiftManager.StartGiftFromIndex(8);
        Game.Player.GiftManager.AwardGift(repeatLastGift: false);
        Game.ScreenManager.OpenPopup(UIGiftPopup.k_name, new UIGiftPopup.GiftPopupData("", "", null));
        game.Run(5);
        game.Find<UIGiftPopup>().OnContinueClicked();
        game.RunUntil(() => !Game.ScreenManager.IsPopupShowing);
        Compare(story, "a gift");
        var gift = Assert.Single(story.Events, told => told.Name == "Gift.Collect").Values;
        // Compare passes over Gift.Collect, because the same money is told by CurrencyGiven and
        // would count twice. The gift's own amounts are therefore checked here.
        Assert.Equal(story.Events.Where(told => told.Name == "CurrencyGiven" && told.Values["RewardType"] == "").Sum(told => Number(told.Values["Amount"])),
            Number(gift["CurrencyGift"]) + Number(gift["PremiumGift"]));

        Game.Currency.StartPurchase("gem_pack_1");
        game.Run(5);
        Compare(story, "gems from the shop");
        Visit(game, Game.k_vehicleSelectScreenName);
        game.Click(game.Find<UIVehicleScreen>().m_upgradeInfoUIs[0].Button.Owner);
        game.Run(1);
        // The first click only opens a popup. The button selected in it confirms the purchase.
        game.Click(Game.ScreenManager.TopPopup!.FirstSelectedUIObject!.Owner);
        game.Run(3);
        Compare(story, "an upgrade");
        Assert.Single(story.Events, told => told.Name == "Upgrade.Purchase");

        WinTheDay(game);
        Compare(story, "the race of the day");
        Assert.Equal("400", Assert.Single(story.Events, told => told.Name == "DailyRace.Complete").Values["PremiumCollected"]);
        WinDuel(game, story);
        Compare(story, "a duel");
        var duel = Assert.Single(story.Events, told => told.Name == "MP.Race.Finished").Values;
        Assert.Equal(("1-0", "Random", "True"), (duel["CurrentScore"], duel["Opponent"], duel["BeatOpponent"]));
    }

    private static void WinTheDay(HeadlessGame game)
    {
        Visit(game, Game.k_dailyChallengeScreenName);
        var screen = game.Find<UIDailyRaceScreen>();
        game.RunUntil(() => screen.m_continueButton.Owner.IsActive);
        screen.OnNextRace();
        game.RunUntil(() => Game.ScreenManager.TopScreen is UIHudScreen { HasTransitionedIn: true });
        game.Hold(Key.Right);
        game.RunUntil(() => Game.ScreenManager.TopScreen is UIDailyRaceResults { HasTransitionedIn: true });
        game.Release(Key.Right);
        game.Run(3.5);
        game.Find<UIDailyRaceResults>().OnContinue();
        game.RunUntil(() => Game.ScreenManager.TopScreen == screen && screen.m_continueButton.Owner.IsActive);
        game.Run(1);
        // The same call that began the race now leads on to the home screen, since the race of the
        // day is over.
        screen.OnNextRace();
        game.RunUntil(() => Game.ScreenManager.TopScreen is UIHomeScreen { HasTransitionedIn: true });
    }

    /// <summary>The service has a driver of its own who challenges new players.</summary>
    private static void WinDuel(HeadlessGame game, Story story)
    {
        game.RunUntil(() => Game.MultiplayerManager.ProposalChallengeRecieved);
        Visit(game, Game.k_multiplayerScreenName);
        var duels = game.Find<UIMultiplayerScreen>();
        // Enter must reach the list of duels, so the test waits until a panel is there and no
        // popup could take the key.
        game.RunUntil(() => duels.m_racePanels.Count > 0 && !Game.ScreenManager.IsPopupShowing);
        game.Run(0.5);
        game.Tap(Key.Enter);
        game.RunUntil(() => Game.ScreenManager.TopScreen is UIVehicleScreen { HasTransitionedIn: true });
        game.Run(1);
        game.Find<UIVehicleScreen>().OnSelectButtonClicked();
        game.RunUntil(() => Game.ScreenManager.TopScreen is UIHudScreen { HasTransitionedIn: true });
        game.Hold(Key.Right);
        game.RunUntil(() => Game.ScreenManager.TopScreen is UIMultiplayerEndOfRunScreen { HasTransitionedIn: true });
        game.Release(Key.Right);
        var results = game.Find<UIMultiplayerEndOfRunScreen>();
        game.RunUntil(() => results.m_continueButton.IsInteractable);       // the run has been sent
        game.Run(1);
        game.Tap(Key.Enter);
        // The event may come later than the key. Without this wait, Compare could run when the
        // purse and the story are out of step.
        game.RunUntil(() => story.Events.Exists(told => told.Name == "MP.Race.Finished"));
    }

    private static void StartAgain(HeadlessGame game)
    {
        var results = game.Find<UIEndOfRunScreen>();
        // Serves lost and won races alike: the results must have reached their last state before
        // the click counts. On return the next race is ready for the keys.
        game.RunUntil(() => results.State == UIEndOfRunScreen.EndState.Results);
        game.Run(1);
        results.OnAgainClicked();
        game.RunUntil(() => Game.ScreenManager.TopScreen is UIHudScreen { HasTransitionedIn: true });
    }

    private static void Pause(HeadlessGame game, string button)
    {
        game.Tap(Key.Escape);
        game.Run(0.5);
        // The button is looked up by the name of its object, so the menu must be open by now.
        game.Click(game.World.FindObject(button)!);
        game.Run(2);
    }

    private static void Visit(HeadlessGame game, string screen)
    {
        Game.ScreenManager.SwitchTo(screen);
        // The screen is recognised by the name of its owner. While there is no top screen, or it
        // is still moving in, the wait goes on.
        game.RunUntil(() => Game.ScreenManager.TopScreen is { HasTransitionedIn: true } top && top.Owner.Name == screen);
        game.Run(1);
    }

    private static void Compare(Story story, string after)
    {
        // Starts from nothing at each call, so an error in an early step shows up in the later
        // ones, too. Both sides leave out currencies at 0 and are compared as text, so a failure
        // names the step and shows both lists.
        var told = new Dictionary<string, int>();
        foreach (var (name, values) in story.Events) Add(name, values);
        var purse = Game.Currency.Currencies.Where(static currency => currency.Balance != 0).ToDictionary(static currency => currency.Name, static currency => currency.Balance);
        Assert.Equal($"After {after}: {List(purse)}", $"After {after}: {List(told)}");

        void Add(string name, IReadOnlyDictionary<string, string> values)
        {
            switch (name)
            {
                case "Race.Finished" or "MP.Race.Finished" or "DailyRace.Complete":
                    // The name of the currency is the car's type followed by the common ending. An
                    // event without a CarType counts for the ending alone.
                    Count(values.GetValueOrDefault("CarType") + Currency.k_normal, values["CurrencyCollected"]);
                    Count(Currency.k_premium, values["PremiumCollected"]);
                    break;
                case "CurrencyGiven": Count(values["GivenCurrency"], values["Amount"]); break;
                case "PremiumAward": Count(Currency.k_premium, values["Amount"]); break;
                case "DailyRace.PrizeClaimed":
                    foreach (Match coins in Coins.Matches(values["TruckCurrency"])) Count(coins.Groups[1].Value, coins.Groups[2].Value);
                    Count(Currency.k_premium, values["Premium"]);
                    Count(k_tokens, values["Tokens"]);
                    break;
                case "SpendCurrency":
                    Count(Currency.k_premium, "-" + values["HowMuchPremium"]);
                    // What the gems didn't cover was paid in coins. With a total of 500 and 120 in
                    // gems, this gives 120 - 500 = -380 coins, next to the -120 gems above. The
                    // coins are taken to be those of the one truck that spends here.
                    Count(k_coins, $"{Number(values["HowMuchPremium"]) - Number(values["TotalCost"])}");
                    break;
            }
        }

        void Count(string currency, string amount) => told[currency] = told.GetValueOrDefault(currency) + Number(amount);
    }

    private static int Number(string text) => int.Parse(text, CultureInfo.InvariantCulture);

    /// <summary>
    /// Sorted by name, so the order in which currencies first turn up makes no difference to the
    /// comparison.
    /// </summary>
    private static string List(Dictionary<string, int> amounts) =>
        string.Join(", ", amounts.Where(static amount => amount.Value != 0).OrderBy(static amount => amount.Key).Select(static amount => $"{amount.Value} {amount.Key}"));

    private static Catalogue ShortTrack()
    {
        string folder = Path.Combine(AppContext.BaseDirectory, "content");
        var content = Catalogue.Read(folder);
        // Any real rival on Forest1 will do as a pattern. His distance is cut to 30 m, half the
        // track, so a player who drives to the end beats him.
        var rival = content.Daily.Calendar.Rivals.First(static rival => rival.Stage == "Forest1") with { Vehicle = "Vossik", Distance = k_length / 2 };
        var prizes = new DailyPrizes { Sets = [new() { Premium = 25, Coins = 400 }, new() { Premium = 50, Tokens = 1 }] };
        // Only the stages, sets and daily races are replaced; the rest of the real content stays
        // as it was read.
        return content with
        {
            Stages = new Dictionary<string, int> { ["Forest1"] = k_length },
            Sets = [["Forest1"]],
            Daily = new DailyRaces([rival, rival with { Set = 1 }], prizes, [[new("Vossik", 1)]], Path.Combine(folder, "daily")),
        };
    }

    /// <summary>
    /// Takes a name and an amount from a list such as "VossikCoins400,": VossikCoins and 400. The
    /// comma is part of the pattern, so an entry without one isn't counted.
    /// </summary>
    [GeneratedRegex("([A-Za-z]+)([0-9]+),")]
    private static partial Regex Coins { get; }

    /// <summary>The service's time passes as fast as the game's.</summary>
    private sealed class GameClock : TimeProvider
    {
        private readonly DateTimeOffset m_start = DateTimeOffset.UtcNow;

        public World? World { get; set; }

        /// <summary>
        /// The service is built before the world exists; until then, the time stands at the start.
        /// </summary>
        public override DateTimeOffset GetUtcNow() => m_start.AddSeconds(World?.Time.RealNow ?? 0);
    }
}
