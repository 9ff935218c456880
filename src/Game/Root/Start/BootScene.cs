using Engine;

namespace BobbleRally;

/// <summary>The first thing that runs. It makes way for the game.</summary>
internal static class BootScene
{
    public static void Build(World world) =>
        world.Create("Boot", boot => boot.Add<BraskOBBDownloader>().StartSceneName = GameScenes.Splash);
}
