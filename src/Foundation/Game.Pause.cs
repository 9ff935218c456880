using Engine;

namespace BobbleRally;

// The whole game stands still while its time does. Menus move on in real time.
public static partial class Game
{
    public static void Pause()
    {
        World.Current.Audio.TransitionTo(MenuAudioSnapshot, seconds: 0);
        World.Current.Time.Scale = 0;
    }

    public static void Unpause()
    {
        World.Current.Time.Scale = 1;
        World.Current.Audio.TransitionTo(InGameAudioSnapshot, seconds: 0.1f);
    }
}
