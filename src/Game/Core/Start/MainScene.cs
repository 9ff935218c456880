using Engine;

namespace BobbleRally;

/// <summary>What lives as long as the game: its root, and on it and below it the managers. They wake in this order, the root first.</summary>
internal static class MainScene
{
    public static void Build(World world) => world.Create(nameof(Game), root =>
    {
        root.Add<Game>();
    });
}
