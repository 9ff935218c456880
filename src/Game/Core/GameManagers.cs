/*
 * Looks managers up by type in the current world at each question and keeps no reference, so an
 * answer follows the world and its components. Asking never creates a manager. Level looks for the
 * Game in this way too, not through Get, so that the question can't build the game's root.
 */
using Engine;

namespace BobbleRally;

// One line for each manager: "public static Currency Currency => Manager<Currency>();". It is found from the moment its
// component exists.
public sealed partial class Game
{
    public static Player Player => Manager<Player>();
    public static ScreenManager ScreenManager => Manager<ScreenManager>();
    public static GameCamera? GameCamera => Manager<GameCamera>();
    public static Currency Currency => Manager<Currency>();
    public static UpgradeLibrary UpgradeLibrary => Manager<UpgradeLibrary>();
    public static SetLibrary SetLibrary => Manager<SetLibrary>();
    public static GameSettings Settings => Manager<GameSettings>();
    public static AdsManager AdsManager => Manager<AdsManager>();
    public static ServerTrackedTimerManager ServerTrackedTimerManager => Manager<ServerTrackedTimerManager>();
    public static GamepadController? GameController => Manager<GamepadController>();
    public static FrontEndAudio FrontEndAudio => Manager<FrontEndAudio>();
    public static PoolManager PoolManager => Manager<PoolManager>();
    public static PushNotificationManager PushNotificationManager => Manager<PushNotificationManager>();
    public static ReplayManager ReplayManager => Manager<ReplayManager>();
    public static DailyChallengeManager DailyChallengeManager => Manager<DailyChallengeManager>();
    /// <summary>
    /// ApplyLatestABTestData passes over this one when it is missing, but calls the other managers
    /// without asking.
    /// </summary>
    public static MultiplayerManager? MultiplayerManager => Manager<MultiplayerManager>();

    public static CloudProfileManager CloudProfileManager => Manager<CloudProfileManager>();

    /// <summary>None while a stage loads, though the one before it may still be seen.</summary>
    public static Level? Level => Manager<Game>() is { IsLoadingStage: true } ? null : Manager<Level>();

    /// <summary>
    /// The exclamation mark only quiets the compiler: a component that doesn't exist comes back as
    /// null, even where the property's type doesn't admit it.
    /// </summary>
    private static T Manager<T>() where T : Component => World.Current.Find<T>()!;
}
