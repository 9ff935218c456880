using System.Diagnostics;

namespace BobbleRally.Play;

public sealed class WindowTests
{
    [Fact]
    public void The_game_opens_its_window_and_ends_when_it_is_closed()
    {
        Assert.SkipUnless(OperatingSystem.IsLinux(), "The virtual screen is an X server.");
        using var screen = new VirtualScreen(1280, 720);
        using var game = new GameProcess("--size 640x360", screen.Name);
        nint window = WaitFor(() => screen.FindWindow("Bobble Rally"));
        screen.Close(window);
        Assert.Equal(0, game.WaitForEnd());
        Assert.Equal("", game.Errors);
    }

    private static T WaitFor<T>(Func<T?> look) where T : struct
    {
        for (var clock = Stopwatch.StartNew(); clock.Elapsed < TimeSpan.FromSeconds(20); Thread.Sleep(50))
            if (look() is { } found) return found;
        throw new TimeoutException("It doesn't appear.");
    }
}
