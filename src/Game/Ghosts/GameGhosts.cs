namespace BobbleRally;

/// <summary>What the recordings add to <see cref="Game"/>.</summary>
public static class GameGhosts
{
    extension(Game)
    {
        public static ReplayManager ReplayManager => Game.Manager<ReplayManager>();
    }
}
