using Engine;

namespace BobbleRally;

/// <summary>The scenes of this game by name.</summary>
public static class GameScenes
{
    public const string First = "Main";

    public static void AddTo(World world) => world.Scenes.Add(First, _ => Game.Create());
}
