namespace Engine;

/// <summary>The main loop of a game without a window.</summary>
public static class Headless
{
    /// <summary>At the pace of the clock, until the game wants to quit or the system asks for it. Ends the world, which saves.</summary>
    public static void Run(World world)
    {
        using var signals = new EndSignals();
        signals.WatchSession();
        var pace = world.Own<Pace>();
        while (!world.WantsToQuit && !signals.IsRaised)
        {
            int owed = pace.Take();
            if (world.IsInBackground) owed = 0;
            if (owed == 0) Rest(world);
            for (; owed > 0 && !world.WantsToQuit && !signals.IsRaised; owed--) world.Frame();
        }
        world.Dispose();
    }

    private static void Rest(World world)
    {
        world.ServeOthers();
        Thread.Sleep(1);
    }
}
