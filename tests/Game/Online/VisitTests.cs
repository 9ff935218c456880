/*
 * Runs real services on databases in memory, one at home and one at a friend's, and lets the
 * friend's vanish at a chosen moment. Pass compares each moment or request with m_goneFrom and
 * sets m_isGone, which the line to the friend's service asks through IsFriendThere. The single
 * test plays three sessions on one data folder: the visit, the time at home afterwards, and a
 * second visit with the service back. Belongings are compared at each step, and Wait fails as soon
 * as a saved game conflict arises.
 */
using BobbleRally.Backend;
using BobbleRally.Backend.Storage;
using Engine;

namespace BobbleRally.Tests;

/// <summary>
/// New players follow an invitation in their first session, play at the friend's service, and come home. Whatever happens to that service meanwhile,
/// they keep everything, and nobody asks them which saved game is theirs.
/// </summary>
public sealed class VisitTests : IDisposable
{
    /// <summary>
    /// Two addresses that differ only in their port. Open connects both to the same service, so the
    /// second visit finds what the first one left there.
    /// </summary>
    private static readonly Uri s_place = new("http://rally.example.org/"), s_nextPlace = new("http://rally.example.org:14850/");
    /// <summary>
    /// Written just as Collect notes them, in the order in which a day gives them.
    /// </summary>
    private static readonly string[] s_prizesOfDay = ["25 Premium, 400 TruckCurrency", "50 Premium, 1 SuperchargedToken"];

    private readonly TestFolder m_folder = new();
    /// <summary>
    /// Shared by both services and the game, so that they agree on the time when a race moves it
    /// on.
    /// </summary>
    private readonly ShortDay.Clock m_clock = new();
    private readonly List<SqliteDatabase> m_databases = [];
    private readonly List<string> m_prizes = [];
    private readonly Service m_home, m_friends;
    private string m_goneFrom = "";
    private bool m_isGone;

    public VisitTests()
    {
        m_home = Start();
        m_friends = Start();
    }

    private static DailyChallengeManager Daily => Game.DailyChallengeManager;

    /// <param name="goneFrom">The moment, or the request, with which the friend's service disappears.</param>
    [Theory]
    [InlineData("never")]
    [InlineData("the invitation")]
    [InlineData("WakeUp")]
    [InlineData("GetUserProfile")]
    [InlineData("SetUserProfile")]
    [InlineData("the arrival")]
    [InlineData("DCGetStatus")]
    [InlineData("DCGetReplay")]
    [InlineData("DCStartRace")]
    [InlineData("DCProgressChallenge")]
    [InlineData("the prizes")]
    [InlineData("the way home")]
    [InlineData("the next start")]
    public void A_new_player_keeps_everything(string goneFrom)
    {
        m_goneFrom = goneFrom;
        Belongings all;
        using (var game = Open())
        {
            for (int races = 0; races < 3; races++) Play(game);         // so the service at home has seen more saves than the friend's will
            Assert.True(Look(game) && Start(game));         // a race of the day, which is lost
            Pass("the invitation");
            Accept(game, s_place);
            Pass("the arrival");
            // If the service vanished during the move, the player may still be at home, where the
            // races must wait for the next session.
            if (ServiceMove.Place != null) RaceAllDay(game);
            all = Play(game);
            Pass("the way home");
            // In this one case the player quits during the visit, so the next session begins at a
            // service that is gone.
            if (goneFrom != "the next start") Leave(game);
            Quit(all);
        }
        Pass("the next start");
        using (var game = Open())
        {
            Assert.Equal(all, Belongings.Now);
            Leave(game);
            // Home still has its own standing, with one life and the first set; nothing won at the
            // friend's counts here.
            Assert.Equal((true, 1, 0), (Look(game), Daily.LifeCount, Daily.SetNumber));
            RaceAllDay(game);
            // Prizes from the visit may already be in the list, so only the last two are compared.
            Assert.Equal(s_prizesOfDay, m_prizes.TakeLast(2));
            all = Play(game);
            Quit(all);
        }
        m_goneFrom = "never";
        // Pass can only set this mark, so bringing the service back needs a reset by hand, along
        // with a moment that can't occur.
        m_isGone = false;
        using (var game = Open())
        {
            Assert.Equal(all, Belongings.Now);
            all = Play(game);
            Accept(game, s_nextPlace);      // the same service, with all that was saved there
            Assert.Equal((s_nextPlace, all), (ServiceMove.Place, Belongings.Now));
            Leave(game);
            Accept(game, s_place);          // where the races of the day have waited
            RaceAllDay(game);
            // Each prize was paid exactly twice, once per service, wherever the first visit broke
            // off. Sorting is needed because the break decides the order in which they came.
            Assert.Equal([s_prizesOfDay[0], s_prizesOfDay[0], s_prizesOfDay[1], s_prizesOfDay[1]], m_prizes.Order(StringComparer.Ordinal));
        }
    }

    public void Dispose()
    {
        foreach (var database in m_databases) database.DisposeAsync().AsTask().Wait();
        m_folder.Dispose();
    }

    private Service Start()
    {
        // Each of these opens a database of its own, so the two services share no data.
        m_databases.Add(new SqliteDatabase(":memory:"));
        return new Service(m_databases[^1], new ServiceSetup(ShortDay.Read(races: 1)) { Clock = m_clock });
    }

    private void Pass(string moment) => m_isGone |= moment == m_goneFrom;

    private bool IsFriendThere(string request)
    {
        // Checked before the answer, so the request that gives the moment its name is already
        // lost.
        Pass(request);
        return !m_isGone;
    }

    private HeadlessGame Open()
    {
        var home = new WeakLine(m_home);
        var game = HeadlessGame.Open(setup: new WorldSetup { DataFolder = m_folder.Path, Clock = m_clock }, prepare: world =>
        {
            var access = world.Own<ServiceAccess>();
            // Only the friend's line can fail; the one to home has no such condition.
            access.Connect = place => place == null ? home : new WeakLine(m_friends) { Address = place.Host, IsThere = IsFriendThere };
            access.Choose(ServiceMove.RememberedPlace(world));
            world.Own<WebClient.Access>().Handler = home.Web;
        });
        game.LetPlayerIn();
        Wait(game, seconds: 3);
        return game;
    }

    /// <summary>The player wins some of everything.</summary>
    private static Belongings Play(HeadlessGame game)
    {
        Game.Currency.AddToBalance(new(Currency.k_premium, 7), logAnalytics: false, isPurchase: false);
        Game.Currency.AddToBalance(new("VossikCoins", 120), logAnalytics: false, isPurchase: false);
        // Takes the next stage without stars and below the next locked vehicle, so each call adds
        // to all four figures. A case calls this six times, which makes 42 gems and 720 coins, and
        // needs six such stages and vehicles.
        var stage = Game.SetLibrary.Stages.First(static stage => stage.NumStars == 0);
        stage.IsUnlocked = true;
        stage.NumStars = 2;
        Game.SetLibrary.Trucks.First(static truck => !truck.IsUnlocked).Unlock(sendAnalytics: false);
        BraskPlayerPrefs.CloudSync();
        // Noted before the sync has been answered, so a saved game coming back from a service must
        // not change anything.
        var all = Belongings.Now;
        Wait(game, seconds: 2);
        Assert.Equal(all, Belongings.Now);
        return all;
    }

    /// <summary>Wins the races of the day, and collects their prizes, as long as the service answers.</summary>
    private void RaceAllDay(HeadlessGame game)
    {
        // A collection already begun is finished first, without asking for the status. Otherwise
        // Look refreshes the state on which the choice between collecting and racing depends. Any
        // step that fails ends the loop, so a lost service can't keep it going.
        while ((Daily.IsCollecting || Look(game) && !Daily.IsCompleted)
            && (Daily.IsCollecting || Daily.AllChallengesComplete ? Collect(game) : Start(game) && Win(game))) { }
    }

    private static bool Look(HeadlessGame game) => Ask(game, done => Daily.SyncChallenges(reset: false, (success, _, _) => done(success)));

    private static bool Start(HeadlessGame game) => Ask(game, done =>
    {
        void Hear(bool success)
        {
            // Unsubscribes itself, or the next start would also answer this finished question.
            Daily.OnStartChallengeComplete -= Hear;
            done(success);
        }
        // Subscribed before the start, so an answer that comes at once is heard, too.
        Daily.OnStartChallengeComplete += Hear;
        Daily.StartChallenge();
    });

    private bool Win(HeadlessGame game)
    {
        m_clock.Now += TimeSpan.FromMinutes(1);
        Daily.NeedsProgressing = true;
        return Ask(game, done => Daily.Progress(done, closeLoadingOnComplete: true));
    }

    private bool Collect(HeadlessGame game)
    {
        Pass("the prizes");
        // Without an answer nothing is noted or paid, so the prize can be collected in a later
        // round.
        if (!Ask(game, done => Daily.Collect((success, _) => done(success)))) return false;
        var prizes = Daily.GetRewards(includeSuperchargedTokens: true);
        m_prizes.Add(string.Join(", ", prizes.Select(static prize => $"{prize.m_quantity} {prize.m_type}")));
        foreach (var prize in prizes) Game.Currency.AddToBalance(new(prize.CurrencyType, prize.m_quantity), logAnalytics: false, isPurchase: false);
        // Comes last, after the prizes have been read and credited.
        Daily.EndCollecting();
        return true;
    }

    private static bool Ask(HeadlessGame game, Action<Action<bool>> question)
    {
        bool? answer = null;
        question(success => answer = success);
        game.RunUntil(() =>
        {
            if (Game.ScreenManager.TopPopup is UIConfirmationPopup popup) popup.OnConfirmButtonClicked();       // it tells that the service is gone
            // Waits for the popups to go as well, so the next step starts on a free screen.
            return answer != null && !Game.ScreenManager.IsPopupShowing;
        });
        return answer!.Value;
    }

    private static void Accept(HeadlessGame game, Uri place)
    {
        var popup = OpenFriends(game);
        // The address stands within a sentence, as in a message from a friend, and the game has to
        // find it.
        popup.m_friendCodeText.Text = $"Race me! {place}";
        game.Click(popup.m_addFriendButton.Owner);
        Confirm(game);
    }

    private static void Leave(HeadlessGame game)
    {
        // Allows a call in any case, also when the move never happened or the player is already
        // back.
        if (ServiceMove.Place == null) return;
        var popup = OpenFriends(game);
        game.Click(popup.m_leaveButton.Owner);
        Confirm(game);
        Assert.Null(ServiceMove.Place);
    }

    private static UIAddFriendPopup OpenFriends(HeadlessGame game)
    {
        var popup = (UIAddFriendPopup)Game.ScreenManager.OpenPopup(Game.k_addFriendPopupScreenName)!;
        Wait(game, seconds: 1);
        return popup;
    }

    private static void Confirm(HeadlessGame game)
    {
        Wait(game, seconds: 1);
        ((UIConfirmationPopup)Game.ScreenManager.TopPopup!).OnConfirmButtonClicked();
        // Waits once before looking, so that the loading popup has time to appear.
        do Wait(game, seconds: 1);
        while (UILoadingPopup.IsShowing);
        // Closes up to five messages, such as one about a failed move; more than that fails the
        // test.
        for (int popups = 0; popups < 5 && Game.ScreenManager.IsPopupShowing; popups++)
        {
            game.Tap(Key.Escape);
            Wait(game, seconds: 1);
        }
        Assert.False(Game.ScreenManager.IsPopupShowing);
        Wait(game, seconds: 2);
    }

    private static void Wait(HeadlessGame game, double seconds)
    {
        for (double end = game.World.Time.RealNow + seconds; game.World.Time.RealNow < end;)
        {
            // Goes frame by frame, so that even a conflict which lasts for a single frame is
            // noticed.
            game.World.Frame();
            Assert.False(BraskPlayerPrefs.ConflictInProgress, "The player is asked.");
        }
    }

    private static void Quit(Belongings all)
    {
        Assert.Equal(all, Belongings.Now);
        BraskPlayerPrefs.LocalPrefs.Save(force: true);
    }

    /// <summary>What must add up.</summary>
    private sealed record Belongings(int Gems, int Coins, int Stars, int Vehicles)
    {
        /// <summary>
        /// Reads the running game at each call, so it needs an open one. Records compare by value,
        /// which lets the tests check all four figures at once.
        /// </summary>
        public static Belongings Now => new(
            Currency.GetBalance(Currency.k_premium), Currency.GetBalance("VossikCoins"), Game.SetLibrary.PlayerStarCount, Game.SetLibrary.NumItemsOwned);
    }
}
