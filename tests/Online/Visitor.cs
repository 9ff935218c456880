using System.Collections.Concurrent;
using BobbleRally.Desktop;
using Engine;

namespace BobbleRally.Tests;

/// <summary>The whole game with the service inside, as it starts without options. Frames take as long as for players, because the network does.</summary>
internal readonly ref struct Visitor : IDisposable
{
    private readonly World.Visit m_visit;

    /// <param name="isChild">Children hear of no other games.</param>
    public Visitor(string folder, bool isChild = true)
    {
        var faults = Faults;
        World = new World(new WorldSetup
        {
            DataFolder = folder,
            Log = (kind, text) =>
            {
                if (kind == LogKind.Exception) faults.Enqueue(text);
            },
        });
        m_visit = World.Enter();
        World.Preferences.SetInt("IsChild", isChild ? 1 : 0);
        var embedded = new EmbeddedService(folder, Path.Combine(AppContext.BaseDirectory, "content"), (_, _) => { });
        World.Own<WebClient.Access>().Handler = new Web(Asked) { InnerHandler = new EmbeddedWeb(embedded) };
        var access = World.Own<ServiceAccess>();
        access.Connect = place => place == null ? embedded : new RemoteService(place, (_, _) => { });
        access.Choose(ServiceMove.RememberedPlace(World));
        GameScenes.AddTo(World);
        World.Scenes.Load(GameScenes.Main);
        World.Frame();
        World.Find<GameRoot>()!.LetPlayerIn();
        CloseNewsUntil(() => BraskBackend.Get.IsLoggedIn && Game.FriendCode != "" && Game.CloudProfileManager.IsAvailable);
    }

    public World World { get; }

    /// <summary>Exceptions that the game has survived.</summary>
    public ConcurrentQueue<string> Faults { get; } = new();

    /// <summary>What the game has asked of the web.</summary>
    public ConcurrentQueue<Uri> Asked { get; } = new();

    public void Accept(string message)
    {
        var popup = (UIAddFriendPopup)Game.ScreenManager.OpenPopup(Game.k_addFriendPopupScreenName)!;
        Run(seconds: 1);
        popup.m_friendCodeText.Text = message;
        popup.OnAddFriendClicked();
        Run(seconds: 1);
        ((UIConfirmationPopup)Game.ScreenManager.TopPopup!).OnConfirmButtonClicked();
    }

    /// <summary>Back to the service inside.</summary>
    public void GoHome()
    {
        bool? isBack = null;
        Game.ServiceMove.Go(null, arrived => isBack = arrived);
        Wait(() => isBack != null);
        Run(seconds: 2);
    }

    public void WaitFor<T>() => Wait(() => Game.ScreenManager.TopPopup is T);

    /// <summary>The game may have something to tell first, as that a saved game was damaged. It asks nothing else until the player has closed that.</summary>
    public void CloseNewsUntil(Func<bool> isSo) => Wait(() =>
    {
        if (isSo()) return true;
        if (Game.ScreenManager.TopPopup is { HasTransitionedIn: true } news and not UISaveConflictPopup) news.OnBackButton();
        return false;
    });

    public void Run(double seconds)
    {
        var time = World.Time;
        double end = time.RealNow + seconds;
        Wait(() => time.RealNow >= end);
    }

    public void Wait(Func<bool> isOver)
    {
        var world = World;
        try
        {
            Patience.Await(isOver, () =>
            {
                world.Frame();
                Thread.Sleep(TimeSpan.FromSeconds(World.FrameSeconds / 2));
            });
        }
        catch (TimeoutException) { Assert.Fail($"The player still sees {Game.ScreenManager.FocusedScreen}."); }
    }

    public void Dispose()
    {
        BraskPlayerPrefs.LocalPrefs.Save(force: true);
        World.Dispose();
        m_visit.Dispose();
    }

    private sealed class Web(ConcurrentQueue<Uri> asked) : DelegatingHandler
    {
        protected override Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken cancellationToken)
        {
            asked.Enqueue(request.RequestUri!);
            return base.SendAsync(request, cancellationToken);
        }
    }
}
