using Engine;

namespace BobbleRally;

// How loud music, effects, motor and buttons are against each other.
public static partial class Game
{
    // A race is then as loud as other games while the player's settings stand where they begin, at 0.7.
    public static AudioSnapshot MenuAudioSnapshot { get; } = new(Music: 0.9f, Effects: 0.6f, Engine: 0, Interface: 1.3f);

    public static AudioSnapshot InGameAudioSnapshot { get; } = new(Music: 0.85f, Effects: 1.35f, Engine: 1.05f, Interface: 1.3f);

    /// <summary>For the home screen, where the vehicle stands in its world. Its motor runs as long as the player looks, so it stays behind the music.</summary>
    public static AudioSnapshot HomeAudioSnapshot { get; } = MenuAudioSnapshot with { Effects = 1, Engine = 0.45f };
}
