namespace BobbleRally;

/// <summary>What the sounds add to <see cref="Game"/>.</summary>
public static class GameAudio
{
    extension(Game)
    {
        public static FrontEndAudio FrontEndAudio => Game.Manager<FrontEndAudio>();
    }
}
