using System.Collections;
using Engine;

namespace BobbleRally;

/// <summary>
/// Takes the player to the online service of a friend, and back to the one inside of the game. Progress comes along. Friends, duels and the races
/// of the day wait at each service until the player returns.
/// </summary>
public sealed class ServiceMove : Component
{
    private const string k_placeKey = "ServicePlace";

    /// <summary>Where the service is, if it runs on another machine.</summary>
    public static Uri? Place => Access.Place;

    /// <summary>False: all other players are made up, as the service runs inside of the game.</summary>
    public static bool HasOthers => Access.Connection is not { HasOthers: false };

    /// <summary>The last service to which the player wanted to go was there, but the log-in failed.</summary>
    public bool WasShutOut { get; private set; }

    private static ServiceAccess Access => World.Current.Own<ServiceAccess>();

    private static bool HasArrived => BraskBackend.Get.IsLoggedIn && Game.FriendCode != "";

    /// <summary>The service at which the player was when the game ended.</summary>
    public static Uri? RememberedPlace(World world) => Invitation.FindService(world.Preferences.GetString(k_placeKey));

    /// <summary>What friends need to find the player: an invitation, or only the code where they play on this machine, too.</summary>
    public static string OwnInvitation => OwnPlace is { } place ? new Invitation(place, Game.FriendCode).ToString() : Game.FriendCode;

    /// <summary>The service's address for others. On their machines, "localhost" would lead to themselves.</summary>
    public static Uri? OwnPlace => Place is { IsLoopback: true } place && HomeNetwork.FindOwnAddress() is { } here
        ? new UriBuilder(place) { Host = here.ToString() }.Uri
        : Place;

    /// <param name="place">Null: the service inside of the game.</param>
    /// <param name="done">Hears whether the player has arrived. If not, all is as it was.</param>
    public void Go(Uri? place, Action<bool> done) => Run(Moving(place, done));

    private IEnumerator Moving(Uri? place, Action<bool> done)
    {
        var before = Place;
        UILoadingPopup.Show();
        BraskPlayerPrefs.CloudSync();
        yield return UntilOrLater(static () => !Game.CloudProfileManager.IsSaving, NetworkPatience.k_reply);
        Enter(place);
        yield return UntilOrLater(static () => HasArrived || BraskBackend.Get.IsShutOut, NetworkPatience.k_line);
        WasShutOut = BraskBackend.Get.IsShutOut;
        bool hasArrived = place == null || HasArrived;
        if (hasArrived) Stay(place);
        else Enter(before);
        UILoadingPopup.Close();
        done(hasArrived);
    }

    private static Wait UntilOrLater(Func<bool> isOver, double seconds)
    {
        double end = World.Current.Time.RealNow + seconds;
        return Wait.Until(() => isOver() || World.Current.Time.RealNow >= end);
    }

    private static void Enter(Uri? place)
    {
        ServiceClient.Get.ChangeService(place);
        Game.Manager<ServiceWakeUp>().ExpectAnother();
        Game.CloudProfileManager.ChangeService();
        EventRouter.Global.RouteEvent(GameEventCode.Service_Changed);
    }

    private static void Stay(Uri? place)
    {
        if (place == null) World.Current.Preferences.Delete(k_placeKey);
        else World.Current.Preferences.SetString(k_placeKey, place.AbsoluteUri);
        BraskAnalytics.Get.PrepareNextStart();
    }
}
