using Engine;

namespace BobbleRally;

// The whole game stands still while its time does. Menus move on in real time.
public sealed partial class Game
{
    public static AudioSnapshot MenuAudioSnapshot { get; } = new(Music: 0.7f, Effects: 0.4f, Engine: 0, Interface: 0.9f);

    public static AudioSnapshot InGameAudioSnapshot { get; } = new(Music: 0.7f, Effects: 1, Engine: 0.55f, Interface: 0.9f);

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
