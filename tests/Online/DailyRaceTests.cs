/*
 * Drives the daily races through the game's own manager while exactly one message a day gets lost,
 * a later one each day, until a day passes without a loss. Racer holds a running game and repeats
 * what its screens would do; Day keeps an independent account of hearts, purchases and prizes,
 * against which the manager is checked after each synchronisation. A step that fails makes
 * Racer.Race return false, and the test calls it again with the same Day, in the same game or in a
 * new one on the same folder. Game and service share one clock, which the tests move on.
 */
using BobbleRally.Backend;
using BobbleRally.Backend.Storage;
using Engine;

namespace BobbleRally.Tests;

/// <summary>The game's own manager drives all races of the day.</summary>
public sealed class DailyRaceTests
{
    private const int k_messagesOfRace = 4;        // status, rival, start, win
    private const int k_price = 1000;              // of new hearts, in gems

    /// <summary>Each day, another message is lost: first the first one, then the second one, and so on. Every day must end in the same way.</summary>
    [Theory]
    [InlineData("request", false)]
    [InlineData("reply", false)]
    [InlineData("request", true)]
    [InlineData("reply", true)]
    public async Task No_life_win_or_prize_is_lost_or_doubled(string message, bool quitsThen)
    {
        var clock = new ShortDay.Clock();
        await using var database = new SqliteDatabase(":memory:");
        var service = new Service(database, new ServiceSetup(ShortDay.Read(races: 2)) { Clock = clock });
        string folder = Directory.CreateTempSubdirectory("bobble-rally-").FullName;
        var player = new Racer(service, folder, clock);
        bool wasLost = true;
        int number = 0;
        // If an undisturbed day takes 20 messages, days 1 to 20 lose one each. Day 21 ends before
        // its 21st message, so nothing is lost and the loop is over.
        while (wasLost)
        {
            number++;
            wasLost = false;
            int asked = 0;
            string lost = "nothing";
            WeakLine.Loss Weather(string name)
            {
                // The count goes on through the repeated attempts, so just one message is lost in
                // a day.
                if (++asked != number) return WeakLine.Loss.None;
                wasLost = true;
                lost = name;
                // After a lost request the service knows nothing of the step. After a lost reply
                // it may have taken the step already, and the repetition must not count twice.
                return message == "request" ? WeakLine.Loss.Request : WeakLine.Loss.Reply;
            }
            player.Line.Weather = Weather;
            var day = new Day();
            while (!player.Race(day))
            {
                if (!quitsThen) continue;
                player.Dispose();
                // Weather is set after the constructor has logged in, so the messages of that log
                // in are neither counted nor lost.
                player = new Racer(service, folder, clock) { Line = { Weather = Weather } };
            }
            // The name of the lost message stands on both sides, so that a failure shows which one
            // it was.
            Assert.Equal($"{lost}: 25 Premium, 400 TruckCurrency, 50 Premium, 1 SuperchargedToken", $"{lost}: {string.Join(", ", day.Prizes)}");
            clock.Now += TimeSpan.FromDays(1);
        }
        // Two sets of two races with four messages each make 16. Fewer days would mean that the
        // loop has ended before every kind of message was lost.
        Assert.True(number > 4 * k_messagesOfRace, $"Only {number} days.");
        // Must come before the folder is deleted, because Dispose still saves into it.
        player.Dispose();
        Directory.Delete(folder, recursive: true);
    }

    /// <summary>
    /// Each day, the friend's computer is closed one message later than on the day before. The player goes home and races there, where the last race was
    /// lost. At the friend's, the races wait until both are back.
    /// </summary>
    [Theory]
    [InlineData("request", 0)]
    [InlineData("reply", 0)]
    [InlineData("request", 1)]
    [InlineData("reply", 1)]
    public async Task Hearts_gems_and_prizes_add_up_at_home_and_at_a_friends_who_is_suddenly_gone(string message, int daysUntilBack)
    {
        var clock = new ShortDay.Clock();
        // The two services share nothing but the clock and the races. What must agree between them
        // travels with the player.
        await using var homesDatabase = new SqliteDatabase(":memory:");
        await using var friendsDatabase = new SqliteDatabase(":memory:");
        var setup = new ServiceSetup(ShortDay.Read(races: 1)) { Clock = clock };
        string folder = Directory.CreateTempSubdirectory("bobble-rally-").FullName;
        bool isThere = true, wasLost = true;
        int number = 0;
        // The line reads the variable anew on each call, so setting isThere below cuts or restores
        // it.
        var friend = new WeakLine(new Service(friendsDatabase, setup)) { IsThere = _ => isThere };
        using (var player = new Racer(new Service(homesDatabase, setup), folder, clock, friend))
        {
            while (wasLost)
            {
                number++;
                wasLost = false;
                int asked = 0, gems = player.Gems;
                string lost = "nothing";
                friend.Weather = name =>
                {
                    if (++asked != number) return WeakLine.Loss.None;
                    wasLost = true;
                    lost = name;
                    return message == "request" ? WeakLine.Loss.Request : WeakLine.Loss.Reply;
                };
                // Away, two lost races and two sets of one race make the four races that the last
                // check of this test counts on.
                Day home = new(losses: 1), away = new(losses: 2);
                Assert.True(player.Lose(home));
                player.Go(Racer.FriendsPlace);
                // Once a message is lost, the friend's service stays out of reach until isThere is
                // set again. If nothing was lost, the races there are finished already.
                isThere = player.Race(away);
                player.Go(null);
                Assert.True(player.Race(home));
                clock.Now += TimeSpan.FromDays(daysUntilBack);
                // The new day has filled up the hearts, so the account must forget the lost ones.
                if (daysUntilBack > 0) away.BeginAnew();
                isThere = true;
                friend.Weather = static _ => WeakLine.Loss.None;
                player.Go(Racer.FriendsPlace);
                Assert.True(player.Race(away));
                player.Go(null);
                foreach (var day in (Day[])[home, away])
                    Assert.Equal($"{lost}: {string.Join(", ", day.Wins)}", $"{lost}: {string.Join(", ", day.Prizes)}");
                // Only what was bought at the friend's may be missing: one purchase there leaves
                // 1000 gems less. The one race lost at home must cost none.
                Assert.Equal($"{lost}: {gems - away.Purchases * k_price}", $"{lost}: {player.Gems}");
                clock.Now += TimeSpan.FromDays(1);
            }
            Assert.True(number > 4 * k_messagesOfRace, $"Only {number} days.");
        }
        Directory.Delete(folder, recursive: true);
    }

    /// <summary>What a player does and gets at one service.</summary>
    /// <param name="losses">Races to lose before the first win.</param>
    private sealed class Day(int losses = 0)
    {
        private static readonly string[] s_prizes = ["25 Premium, 400 TruckCurrency", "50 Premium, 1 SuperchargedToken"];

        private int m_lostHearts;

        public bool MayWin => losses == 0;
        public int Purchases { get; private set; }

        /// <summary>What the last race of each set has to bring, and what has come.</summary>
        public List<string> Wins { get; } = [];
        public List<string> Prizes { get; } = [];

        public void Look(DailyChallengeManager manager)
        {
            // A purchase that shows for the first time has filled up the hearts. This also finds
            // one whose reply was lost, since the manager learns of it at the next
            // synchronisation.
            if (manager.LivesBought > Purchases) m_lostHearts = 0;
            Purchases = Math.Max(Purchases, manager.LivesBought);
            // Won races don't appear here, so the heart that their start takes must have come
            // back. Nor may a start that failed cost one.
            if (!manager.IsCompleted) Assert.Equal(manager.MaxLives - m_lostHearts, manager.LifeCount);
        }

        public void Lose()
        {
            // Call it only while races are left to lose: below zero, MayWin would stay false for
            // good.
            losses--;
            m_lostHearts++;
        }

        public void Win(DailyChallengeManager manager)
        {
            // Rounds count from 0, so with two races the set ends at round 1. The prize is noted
            // before the win is reported: it is due even if that message is lost, and driving the
            // race a second time would note it twice.
            if (manager.RoundNumber == manager.ActiveChallengeCount - 1) Wins.Add(s_prizes[manager.SetNumber]);
        }

        /// <summary>Each set and each day brings all hearts.</summary>
        public void BeginAnew() => m_lostHearts = 0;
    }

    /// <summary>Uses the manager as the screens do.</summary>
    private sealed class Racer : IDisposable
    {
        /// <summary>
        /// Names under .invalid lead nowhere. Connect hands out the friend's line for any place but
        /// home, so the address is never looked up.
        /// </summary>
        public static readonly Uri FriendsPlace = new("http://friend.invalid:14850/");

        private readonly World m_world;
        private readonly ShortDay.Clock m_clock;

        public Racer(Service service, string folder, ShortDay.Clock clock, WeakLine? friend = null)
        {
            m_clock = clock;
            Line = new WeakLine(service);
            m_world = new World(new WorldSetup { DataFolder = folder, Clock = clock, Log = (_, _) => { } });
            // Game, Currency and BraskBackend are reached through static members, which belong to
            // the world that has been entered. So each public method that uses them enters first.
            using var visit = m_world.Enter();
            m_world.Preferences.SetInt("IsChild", 1);
            var access = m_world.Own<ServiceAccess>();
            access.Connect = place => place == null ? Line : friend!;
            access.Choose(null);
            m_world.Own<WebClient.Access>().Handler = Line.Web;
            GameScenes.AddTo(m_world);
            m_world.Scenes.Load(GameScenes.Main);
            Wait(() => BraskBackend.Get != null && BraskBackend.Get.IsLoggedIn && Game.ValidClientVersion);
            // Enough for 500 purchases, so the gems don't run out over the many days of that test.
            if (friend != null) Game.Currency.SetBalance(Currency.k_premium, 500 * k_price);
        }

        public WeakLine Line { get; }

        public int Gems
        {
            get
            {
                using var visit = m_world.Enter();
                return Currency.GetBalance(Currency.k_premium);
            }
        }

        private static DailyChallengeManager Manager => Game.DailyChallengeManager;

        /// <param name="place">Null: home.</param>
        public void Go(Uri? place)
        {
            using var visit = m_world.Enter();
            Assert.True(Do(done => Game.ServiceMove.Go(place, done)));
        }

        /// <returns>False if something has failed. In the game, the player would be back on the screen for the races.</returns>
        public bool Race(Day day)
        {
            using var visit = m_world.Enter();
            while (true)
            {
                // An earlier attempt may have broken off while collecting. That is finished first,
                // before the synchronisation.
                if (Manager.IsCollecting && !Collect(day)) return false;
                if (!Look(day)) return false;
                if (Manager.IsCompleted) return true;
                // The order counts: a finished set is collected before anything is driven, and
                // hearts are bought before a race, since a start needs one. The first step that
                // fails ends the attempt.
                if (Manager.AllChallengesComplete ? !Collect(day) : !Manager.HasLives ? !Buy(day) : day.MayWin ? !Win(day) : !Drive(day)) return false;
            }
        }

        public bool Lose(Day day)
        {
            using var visit = m_world.Enter();
            return Look(day) && Drive(day);
        }

        public void Dispose()
        {
            // Saved by force, so that the next Racer on this folder finds what this one has left.
            using (m_world.Enter()) BraskPlayerPrefs.LocalPrefs.Save(force: true);
            m_world.Dispose();
        }

        private bool Look(Day day)
        {
            if (!Do(done => Manager.SyncChallenges(false, (success, _, _) => done(success)))) return false;
            day.Look(Manager);
            return true;
        }

        private bool Drive(Day day)
        {
            // A lost race is one that was started and never reported. The account changes only
            // once the start has succeeded.
            if (!Start()) return false;
            day.Lose();
            return true;
        }

        private bool Win(Day day)
        {
            if (!Start()) return false;
            day.Win(Manager);
            // Set before the report goes out, so the manager knows of the win even if Progress
            // fails.
            Manager.NeedsProgressing = true;
            return Do(done => Manager.Progress(done, closeLoadingOnComplete: true));
        }

        private bool Start()
        {
            int hearts = Manager.LifeCount;
            // StartChallenge answers through an event. Hear removes itself at the first answer, or
            // it would hear later starts as well.
            if (!Do(done =>
            {
                void Hear(bool success)
                {
                    Manager.OnStartChallengeComplete -= Hear;
                    done(success);
                }
                Manager.OnStartChallengeComplete += Hear;
                Manager.StartChallenge();
            })) return false;
            Assert.Equal(hearts - 1, Manager.LifeCount);
            m_clock.Now += TimeSpan.FromMinutes(1);
            return true;
        }

        private bool Buy(Day day)
        {
            if (!Do(done => Manager.AddLives(Manager.MaxLives, purchased: true, done))) return false;
            // The account must see the purchase at once, or it would go on subtracting the hearts
            // lost before.
            day.Look(Manager);
            return true;
        }

        private bool Collect(Day day)
        {
            if (!Do(done => Manager.Collect((success, _) => done(success)))) return false;
            // The prizes are read between Collect and EndCollecting, while the manager still holds
            // this set.
            day.Prizes.Add(string.Join(", ", Manager.GetRewards(includeSuperchargedTokens: true).Select(prize => $"{prize.m_quantity} {prize.m_type}")));
            Manager.EndCollecting();
            day.BeginAnew();
            return true;
        }

        // Also closes popups with error messages.
        private bool Do(Action<Action<bool>> work)
        {
            // Null until the work has answered, which may happen at once or some frames later.
            bool? result = null;
            work(success => result = success);
            Wait(() =>
            {
                if (Game.ScreenManager.TopPopup is UIConfirmationPopup popup) popup.OnConfirmButtonClicked();
                return result != null;
            });
            return result!.Value;
        }

        private void Wait(Func<bool> isOver)
        {
            for (int frames = 0; !isOver(); frames++)
            {
                // The limit is in frames, not in time, so a slow machine doesn't fail by itself.
                // Yield gives the threads of the service a turn.
                Assert.True(frames < 10_000, "Nothing happens.");
                m_world.Frame();
                Thread.Yield();
            }
        }
    }
}
