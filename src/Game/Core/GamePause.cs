using Engine;

namespace BobbleRally;

// The whole game stands still while its time does. Menus move on in real time.
public sealed partial class Game
{
    public static void Pause() => World.Current.Time.Scale = 0;

    public static void Unpause() => World.Current.Time.Scale = 1;
}
