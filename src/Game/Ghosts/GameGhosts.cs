namespace BobbleRally;

/// <summary>What this folder adds to <see cref="Game"/>.</summary>
public static class GameGhosts
{
    extension(Game)
    {
        public static ReplayManager ReplayManager => Game.Manager<ReplayManager>();
    }
}
