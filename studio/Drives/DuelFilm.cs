using System.Collections;
using BobbleRally.Desktop;
using Engine;

namespace BobbleRally.Studio;

/// <summary>
/// Rounds of duels against house players, on the game's own screens: a player presses what they recommend, drives well in two races and only
/// holds the gas in the next two. Pictures follow each other closely where something has just happened.
/// </summary>
internal sealed class DuelFilm
{
    private const int k_moment = 75, k_close = 5, k_far = 90, k_reading = 45;       // frames
    private const int k_asleep = 10;        // milliseconds in a frame: the service needs time that the game doesn't

    private readonly Photographer m_photographer;
    private readonly string m_folder;
    private int m_number, m_sinceNews, m_sincePicture;
    private ScreenBase? m_seen;
    private Func<(bool Gas, bool Brake)>? m_steer;

    private DuelFilm(World world, string folder)
    {
        m_folder = folder;
        m_photographer = Photographer.Invite(world, Drive);
        EventRouter.Global.Subscribe((_, _) => m_sinceNews = 0, GameEventCode.Race_Decided);
    }

    public static void Shoot(string folder, int races, int quality)
    {
        string data = Directory.CreateTempSubdirectory("bobble-rally-").FullName;
        Directory.CreateDirectory(folder);
        using (var world = Open(data, quality))
        {
            using var visit = world.Enter();
            var film = new DuelFilm(world, folder);
            Game.ScreenManager.SwitchTo(Game.k_multiplayerScreenName);
            film.m_photographer.Work(film.Play(races));
        }
        Directory.Delete(data, recursive: true);
    }

    /// <param name="prepare">Before the game starts.</param>
    public static World Open(string data, int quality, Action<World>? prepare = null)
    {
        var world = new World(Studio.Drive.Setup with { DataFolder = data, Quality = quality, Seed = 1 });
        using var visit = world.Enter();
        world.Preferences.SetInt("IsChild", 1);
        var service = new EmbeddedService(data, Studio.Drive.Setup.ContentFolder, (_, text) => Console.Error.WriteLine(text));
        world.Own<ServiceAccess>().WebAddress = EmbeddedService.k_address;
        world.Own<ServiceAccess>().Connection = service;
        world.Own<WebClient.Access>().Handler = new EmbeddedWeb(service);
        GameScenes.AddTo(world);
        prepare?.Invoke(world);
        world.Scenes.Load(GameScenes.Main);
        world.Frame();
        BraskBackend.Get.DefaultTimeout = float.MaxValue;
        world.Find<GameRoot>()!.LetPlayerIn();
        while (!GameRoot.HasLetPlayerIn(world) || !BraskBackend.Get.IsLoggedIn || !Game.ValidClientVersion)
        {
            world.Frame();
            Thread.Sleep(k_asleep);
        }
        return world;
    }

    private void Drive()
    {
        Hands.Hold(m_steer?.Invoke() ?? default);
        if (m_steer == null) Thread.Sleep(k_asleep);
    }

    private IEnumerator Play(int most)
    {
        int races = 0;
        while (races < most || Game.ScreenManager.FocusedScreen is not UIMultiplayerScreen)
        {
            var screen = Game.ScreenManager.FocusedScreen;
            if (screen != m_seen)
            {
                m_seen = screen;
                m_sinceNews = 0;
            }
            if (screen is UIHudScreen { HasTransitionedIn: true } && m_steer == null) m_steer = Steer(isGood: races++ % 4 < 2);
            else if (screen is not UIHudScreen)
            {
                m_steer = null;
                if (m_sinceNews == k_reading + k_moment && !IsWaiting(screen) && Hands.FindAdvice() is { } advice
                    && advice.Get<Selectable>() is { IsInteractable: true })
                    m_photographer.Run(Hands.Click(advice));
            }
            yield return Watch(screen);
        }
    }

    /// <summary>It's the opponent's turn, and the list changes by itself after that race; or there is something to watch.</summary>
    private bool IsWaiting(ScreenBase? screen)
    {
        bool isWaiting = screen is UIMultiplayerReplayScreen || (screen is UIMultiplayerScreen list && list.m_theirTurn.Owner.IsActive);
        if (isWaiting) m_sinceNews -= k_close;
        return isWaiting;
    }

    private static Func<(bool, bool)> Steer(bool isGood)
    {
        if (!isGood) return static () => (true, false);
        var truck = Game.Player.Truck!;
        int[] parts = [.. truck.UpgradeComponents.Select(part => part.Level)];
        return Film.Steer(Game.Level!, truck.TruckController!, new Power(truck.Name, Race.HandlingOf(truck.Name, parts)));
    }

    private IEnumerator Watch(ScreenBase? screen)
    {
        m_sincePicture += k_close;
        if (m_sincePicture >= (m_sinceNews < k_moment ? k_close : k_far))
        {
            m_photographer.Take(Path.Combine(m_folder, $"{m_number++:0000}-{screen?.GetType().Name}"));
            m_sincePicture = 0;
        }
        yield return m_photographer.Pass(k_close);
        m_sinceNews += k_close;
    }
}
