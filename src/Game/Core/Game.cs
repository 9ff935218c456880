// The root of the game, through which everything long-lived is reached.
//   GameNames       screens, popups and keys by name
//   GameManagers    the managers
//   GameStart       what happens before they wake, and on the first frame
//   GameSelection   what the player drives next
//   GameStages      loading a stage
//   GameScreens     from the splash to the first screen
//   GameNews        what the player has to know, whatever screen is open
//   GamePause       time and sound of menus and races
//   GameService     the online service: waking it up, and its clock
//   GameRemote      values that come from outside
//   GameDevice      what this machine can do
using Engine;

namespace BobbleRally;

/// <summary>The one place through which the game's long-lived managers are reached. It is created before all of them.</summary>
[Order(-1000)]
public sealed partial class Game : BraskSingleton<Game>
{
    private int m_numRacesThisSession;

    /// <summary>How far the game is on its way to the players.</summary>
    public enum GameState { Beta, Soft }

    /// <summary>How the player is being logged in to the online service.</summary>
    public enum LoginMethod { None, DeviceID, Facebook, GameCenter, Google, Credentials, GameCircle }

    /// <summary>What coins of the three sizes are worth.</summary>
    public static IReadOnlyList<int> CoinValues => Data.CoinValues;

    public static GameState State => Data.State;

    public static GameData Data => World.Current.Resources.Find<GameData>("game") ?? GameData.Empty;

    /// <summary>Races that the player has finished since the game was started.</summary>
    public static int NumRacesThisSession => Get.m_numRacesThisSession;

    public static Sprite? DefaultAvatarSprite => AvatarSprite(0);

    /// <summary>The results call it when the player leaves them.</summary>
    public static void IncNumRacesThisSession() => Get.m_numRacesThisSession++;

    /// <summary>The first one for a number that no picture has: some come from other players.</summary>
    public static Sprite? AvatarSprite(int id) =>
        World.Current.Resources.Find<Sprite>($"icons/{Data.Avatars.ElementAtOrDefault(id) ?? Data.Avatars[0]}");

    /// <summary>Of a stage's built-in ghosts, the weakest first. Their vehicles may all be the same, so they have names of their own.</summary>
    public static string? GhostName(int index) => Data.GhostNames.ElementAtOrDefault(index);

    /// <summary>A vehicle's picture, none for a name that has no picture.</summary>
    public static Sprite? GetTruckSprite(string spriteName) =>
        World.Current.Resources.Has<Sprite>($"pictures/{spriteName}") ? World.Current.Resources.Find<Sprite>($"pictures/{spriteName}") : null;
}
