namespace BobbleRally;

/// <summary>What the economy adds to <see cref="Game"/>.</summary>
public static class GameEconomy
{
    extension(Game)
    {
        public static Currency Currency => Game.Manager<Currency>();

        /// <summary>Premium currency for who logs in with the social network.</summary>
        public static int FbLoginIncentive => Game.Data.LogInReward;
    }
}
