// The root of the game: names in GameNames.cs, the managers that everybody reaches through it in GameManagers.cs.
using Engine;

namespace BobbleRally;

/// <summary>The one place through which the game's long-lived managers are reached. It is created before all of them.</summary>
[Order(-1000)]
public sealed partial class Game : BraskSingleton<Game>
{
    /// <summary>How far the game is on its way to the players.</summary>
    public enum GameState { Beta, Soft }

    /// <summary>How the player is being logged in to the online service.</summary>
    public enum LoginMethod { None, DeviceID, Facebook, GameCenter, Google, Credentials, GameCircle }

    /// <summary>What coins of the three sizes are worth.</summary>
    public static IReadOnlyList<int> CoinValues { get; } = [5, 10, 20];
}
