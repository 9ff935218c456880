using Engine;

namespace BobbleRally;

// One line for each manager: "public static Currency Currency => Manager<Currency>();". It is found from the moment its
// component exists.
public sealed partial class Game
{
    public static GamepadController? GameController => Manager<GamepadController>();
    public static PoolManager PoolManager => Manager<PoolManager>();
    public static ScreenManager ScreenManager => Manager<ScreenManager>();

    private static T Manager<T>() where T : Component => World.Current.Find<T>()!;
}
