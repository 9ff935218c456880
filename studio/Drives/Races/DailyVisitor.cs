using System.Collections.Concurrent;
using BobbleRally.Desktop;
using Engine;

namespace BobbleRally.Studio;

/// <summary>What became of a day.</summary>
internal sealed class DailyVisit
{
    /// <summary>The player has collected the prizes of so many.</summary>
    public int Sets { get; set; }
    public int Races { get; set; }
    public int Lost { get; set; }
    public int Adverts { get; set; }
    public int BegunAnew { get; set; }
    public List<(string Name, int Quantity)> Prizes { get; } = [];
}

/// <summary>
/// A player who races for the prizes of the day, with the game's own manager and an online service whose days pass on demand. This one watches the
/// advert for another life, begins the first set anew after losing it, and never pays.
/// </summary>
internal sealed class DailyVisitor : IDisposable
{
    private const int k_patience = 15;      // races a day

    private readonly Skill m_skill;
    private readonly int m_number;
    private readonly ConcurrentDictionary<string, Lazy<Power>> m_garage;
    private readonly Calendar m_calendar = new();
    private readonly string m_folder = Directory.CreateTempSubdirectory("bobble-rally-").FullName;
    private readonly World m_world;
    private int m_races;

    /// <param name="garage">What vehicles can do, for all visitors together.</param>
    public DailyVisitor(Skill skill, int number, ConcurrentDictionary<string, Lazy<Power>> garage)
    {
        m_skill = skill;
        m_number = number;
        m_garage = garage;
        var service = new EmbeddedService(m_folder, Drive.Setup.ContentFolder, (_, text) => Console.Error.WriteLine(text)) { Clock = m_calendar };
        m_world = new World(
            Drive.Setup with { DataFolder = m_folder, Clock = m_calendar, Log = (_, _) => { } });      // many lines complain that no screen is open
        using var visit = m_world.Enter();
        m_world.Preferences.SetInt("IsChild", 1);
        var access = m_world.Own<ServiceAccess>();
        access.Connection = service;
        access.WebAddress = EmbeddedService.k_address;
        m_world.Own<WebClient.Access>().Handler = new EmbeddedWeb(service);
        GameScenes.AddTo(m_world);
        m_world.Scenes.Load(GameScenes.Main);
        Wait(() => BraskBackend.Get is { IsLoggedIn: true } && Game.ValidClientVersion);
    }

    private static DailyChallengeManager Manager => Game.DailyChallengeManager;

    public DailyVisit PlayDay()
    {
        using var visit = m_world.Enter();
        var day = new DailyVisit();
        Sync(reset: false);
        while (day.Races < k_patience && !Manager.IsCompleted)
        {
            if (Manager.AllChallengesComplete) Collect(day);
            else if (Manager.HasLives) Race(day);
            else if (Manager.AdForLiveAvailable)
            {
                day.Adverts++;
                Do(done => Manager.AddLives(1, purchased: false, done));
            }
            else if (Manager.IsSupercharged) break;
            else
            {
                day.BegunAnew++;
                Sync(reset: true);
            }
        }
        m_calendar.Now += TimeSpan.FromDays(1);
        return day;
    }

    public void Dispose()
    {
        m_world.Dispose();
        Directory.Delete(m_folder, recursive: true);
    }

    private void Sync(bool reset) => Do(done => Manager.SyncChallenges(reset, (success, _, _) => done(success)));

    private void Collect(DailyVisit day)
    {
        Do(done => Manager.Collect((success, _) => done(success)));
        day.Prizes.AddRange(Manager.GetRewards(includeSuperchargedTokens: true).Select(prize => (prize.m_type.ToString(), prize.m_quantity)));
        Manager.EndCollecting();
        day.Sets++;
        Sync(reset: false);
    }

    private void Race(DailyVisit day)
    {
        Do(done =>
        {
            void Hear(bool success)
            {
                Manager.OnStartChallengeComplete -= Hear;
                done(success);
            }
            Manager.OnStartChallengeComplete += Hear;
            Manager.StartChallenge();
        });
        var rival = Game.RaceMode.FindOpponent(Game.SetLibrary.FindStageByName(Manager.Track)) ?? throw new InvalidOperationException("There is no rival.");
        var run = Run(Manager.Track, Manager.TruckType,
            Parts.Lend([.. Enum.GetValues<UpgradeLibrary.UpgradePart>().Order().Select(part => Manager.GetUpgradeLevel(Manager.TruckType, part))]));
        day.Races++;
        if (run.Distance > rival.DistanceCovered || (run.HasFinished && run.Time < rival.TimeTaken))
        {
            Manager.NeedsProgressing = true;
            Do(done => Manager.Progress(done, closeLoadingOnComplete: true));
        }
        else day.Lost++;
        Sync(reset: false);
    }

    // In a world of its own, without the game's screens.
    private Outcome Run(string stage, string vehicle, int[] parts)
    {
        var power = m_garage.GetOrAdd($"{vehicle} {string.Join(' ', parts)}", _ => new(() => new Power(vehicle, Studio.Race.HandlingOf(vehicle, parts)))).Value;
        return m_skill.Race(stage, vehicle, parts, power, day: 1000 * m_number + ++m_races);
    }

    private void Do(Action<Action<bool>> work)
    {
        bool? result = null;
        work(success => result = success);
        Wait(() => result != null);
        if (result == false) throw new InvalidOperationException("The service has refused it.");
    }

    private void Wait(Func<bool> isOver)
    {
        while (!isOver())
        {
            m_world.Frame();
            Thread.Sleep(1);        // the service works on a thread of its own
        }
    }

    private sealed class Calendar : TimeProvider
    {
        public DateTimeOffset Now { get; set; } = new(DateTime.UtcNow.Date.AddHours(18), TimeSpan.Zero);

        public override DateTimeOffset GetUtcNow() => Now;
    }
}
