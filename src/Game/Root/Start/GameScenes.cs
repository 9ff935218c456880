using Engine;

namespace BobbleRally;

/// <summary>The scenes of this game by name.</summary>
public static class GameScenes
{
    public const string First = Game.k_firstScene, Splash = "Splash", Main = Game.k_mainScene, Environment = StageLoader.k_sharedScene;

    /// <summary>Reads on other threads what the game asks for first.</summary>
    public static void ReadAhead(World world)
    {
        world.IsStarting = true;         // until the splash leaves
        BobbleRally.ReadAhead.Begin(world.Resources);
    }

    public static void AddTo(World world)
    {
        world.Scenes.Add(First, BootScene.Build);
        world.Scenes.Add(Splash, SplashScene.Build);
        world.Scenes.Add(Main, MainScene.Build);
        world.Scenes.Add(ProvingGround.Scene, ProvingGround.Build);
        // What every stage shares. The stage itself comes after it.
        world.Scenes.Add(Environment, _ => { });
        world.Scenes.Add(Gallery.Scene, Gallery.Build);
    }
}
