using Engine;

namespace BobbleRally.Tests;

/// <summary>A network that shows placeholders, and methods to watch them.</summary>
public static class Adverts
{
    public enum End { Watched, ClosedEarly, BrokeOff, WindowClosed, WindowClosedEarly }

    /// <summary>Seconds until an advertisement has loaded.</summary>
    public const float k_loading = 0.2f;

    public static void Add(World world) => world.Own<Providers>().Use<IAdProviderStrategy>(
        new IronsourceStrategy(new PlaceholderAds(world) { FilmSeconds = k_loading, InterstitialSeconds = k_loading }));

    internal static bool IsShowing(this HeadlessGame game) => game.World.Find<MockAd>() != null;

    /// <summary>Watches the advertisement that is shown. For the last two endings, the caller has to close the window.</summary>
    internal static void Watch(this HeadlessGame game, End end)
    {
        Assert.True(game.IsShowing() && Game.Settings.IsSoundMuted());
        game.Run(end is End.ClosedEarly or End.WindowClosedEarly or End.BrokeOff ? 1 : MockAd.k_seconds + 1);
        Assert.True(game.IsShowing());
        if (end is End.WindowClosed or End.WindowClosedEarly) return;
        game.Tap(end == End.BrokeOff ? Key.F : Key.Escape);
        Assert.False(game.IsShowing() || Game.Settings.IsSoundMuted());
        game.Run(1);
    }
}
