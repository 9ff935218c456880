using Engine;

namespace BobbleRally.Tests.Track;

internal static class Tracks
{
    /// <summary>A track that no file has.</summary>
    public static Level AddLevel(this HeadlessGame game, LevelData data)
    {
        string name = $"Track {game.World.Physics.Steps} {Guid.NewGuid()}";
        game.World.Resources.Add($"tracks/{name}", data);
        return Level.Create(game.World, name)!;
    }
}
