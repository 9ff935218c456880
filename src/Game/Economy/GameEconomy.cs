namespace BobbleRally;

/// <summary>What the economy adds to <see cref="Game"/>.</summary>
public static class GameEconomy
{
    extension(Game)
    {
        public static Currency Currency => Game.Manager<Currency>();
    }
}
