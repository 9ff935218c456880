namespace BobbleRally;

/// <summary>What this folder adds to <see cref="Game"/>.</summary>
public static class GameAudio
{
    extension(Game)
    {
        public static FrontEndAudio FrontEndAudio => Game.Manager<FrontEndAudio>();
    }
}
