using BobbleRally.Backend;
using BobbleRally.Backend.Daily;
using BobbleRally.Backend.Storage;
using Engine;

namespace BobbleRally.Tests;

/// <summary>The game's own manager wins all races of the day. There are two in each set.</summary>
public sealed class DailyRaceTests
{
    private const int k_messagesOfRace = 4;        // status, rival, start, win

    private static readonly string s_content = Path.Combine(AppContext.BaseDirectory, "content");

    /// <summary>Each day, another message is lost: first the first one, then the second one, and so on. Every day must end in the same way.</summary>
    [Theory]
    [InlineData("request", false)]
    [InlineData("reply", false)]
    [InlineData("request", true)]
    [InlineData("reply", true)]
    public async Task No_life_win_or_prize_is_lost_or_doubled(string message, bool quitsThen)
    {
        var clock = new Clock();
        await using var database = new SqliteDatabase(":memory:");
        var service = new Service(database, new ServiceSetup(Catalogue.Read(s_content) with { Daily = TwoRaces() }) { Clock = clock });
        string folder = Directory.CreateTempSubdirectory("bobble-rally-").FullName;
        var player = new Racer(service, folder, clock);
        bool wasLost = true;
        int number = 0;
        while (wasLost)
        {
            number++;
            wasLost = false;
            int asked = 0;
            string lost = "nothing";
            WeakLine.Loss Weather(string name)
            {
                if (++asked != number) return WeakLine.Loss.None;
                wasLost = true;
                lost = name;
                return message == "request" ? WeakLine.Loss.Request : WeakLine.Loss.Reply;
            }
            player.Line.Weather = Weather;
            var prizes = new List<string>();
            while (!player.Race(prizes))
            {
                if (!quitsThen) continue;
                player.Dispose();
                player = new Racer(service, folder, clock) { Line = { Weather = Weather } };
            }
            Assert.Equal($"{lost}: 25 Premium, 400 TruckCurrency, 50 Premium, 1 SuperchargedToken", $"{lost}: {string.Join(", ", prizes)}");
            clock.Now += TimeSpan.FromDays(1);
        }
        Assert.True(number > 4 * k_messagesOfRace, $"Only {number} days.");
        player.Dispose();
        Directory.Delete(folder, recursive: true);
    }

    private static DailyRaces TwoRaces()
    {
        var rivals = Catalogue.Read(s_content).Daily.Calendar.Rivals.Where(rival => rival.Stage == "Forest1").Take(1)
            .SelectMany(rival => Enumerable.Range(0, 4).Select(i => rival with { Set = i / 2, Place = i % 2 })).ToList();
        var prizes = new DailyPrizes { Sets = [new() { Premium = 25, Coins = 400 }, new() { Premium = 50, Tokens = 1 }] };
        return new DailyRaces(rivals, prizes,
            [[new("Vossik", 1), new("Micro", 2), new("Buggy", 3), new("SandHopper", 4), new("MonsterRod", 5), new("APC", 6), new("Tank", 7)]],
            Path.Combine(s_content, "daily"));
    }

    private sealed class Clock : TimeProvider
    {
        public DateTimeOffset Now { get; set; } = new(2026, 5, 1, 8, 30, 0, TimeSpan.Zero);

        public override DateTimeOffset GetUtcNow() => Now;
    }

    /// <summary>Uses the manager as the screens do.</summary>
    private sealed class Racer : IDisposable
    {
        private readonly World m_world;
        private readonly Clock m_clock;

        public Racer(Service service, string folder, Clock clock)
        {
            m_clock = clock;
            Line = new WeakLine(service);
            m_world = new World(new WorldSetup { DataFolder = folder, Clock = clock, Log = (_, _) => { } });
            using var visit = m_world.Enter();
            m_world.Preferences.SetInt("IsChild", 1);
            m_world.Own<ServiceAccess>().Connection = Line;
            m_world.Own<WebClient.Access>().Handler = Line.Web;
            GameScenes.AddTo(m_world);
            m_world.Scenes.Load(GameScenes.Main);
            Wait(() => BraskBackend.Get != null && BraskBackend.Get.IsLoggedIn && Game.ValidClientVersion);
        }

        public WeakLine Line { get; }

        private static DailyChallengeManager Manager => Game.DailyChallengeManager;

        /// <returns>False if something has failed. In the game, the player would be back on the screen for the races.</returns>
        public bool Race(List<string> prizes)
        {
            using var visit = m_world.Enter();
            while (true)
            {
                if (Manager.IsCollecting && !Collect(prizes)) return false;
                if (!Do(done => Manager.SyncChallenges(false, (success, _, _) => done(success)))) return false;
                if (Manager.IsCompleted) return true;
                if (Manager.AllChallengesComplete ? !Collect(prizes) : !Win()) return false;
            }
        }

        public void Dispose()
        {
            using (m_world.Enter()) BraskPlayerPrefs.LocalPrefs.Save(force: true);
            m_world.Dispose();
        }

        private bool Win()
        {
            Assert.Equal(Manager.MaxLives, Manager.LifeCount);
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
            Assert.Equal(Manager.MaxLives - 1, Manager.LifeCount);
            m_clock.Now += TimeSpan.FromMinutes(1);
            Manager.NeedsProgressing = true;
            return Do(done => Manager.Progress(done, closeLoadingOnComplete: true));
        }

        private bool Collect(List<string> prizes)
        {
            if (!Do(done => Manager.Collect((success, _) => done(success)))) return false;
            prizes.AddRange(Manager.GetRewards(includeSuperchargedTokens: true).Select(prize => $"{prize.m_quantity} {prize.m_type}"));
            Manager.EndCollecting();
            return true;
        }

        // Also closes popups with error messages.
        private bool Do(Action<Action<bool>> work)
        {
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
                Assert.True(frames < 10_000, "Nothing happens.");
                m_world.Frame();
                Thread.Yield();
            }
        }
    }
}
