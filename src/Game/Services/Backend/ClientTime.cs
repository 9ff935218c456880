using System.Collections;
using Engine;

namespace BobbleRally;

/// <summary>Checks the machine's clock, so that players can't shorten waiting times by setting it ahead.</summary>
public static class ClientTime
{
    extension(Game)
    {
        /// <summary>The time can be checked: the service is within reach, or the game has none and takes the machine's clock.</summary>
        public static bool CanValidateClientTime => !BraskBackend.Get.HasService || BraskBackend.Get.IsLoggedIn;

        /// <summary>A routine, to be run by the caller.</summary>
        /// <param name="callback">Gets false if the machine's clock is ahead of the service's, and null if the service hasn't answered.</param>
        public static IEnumerator ValidateClientTime(Action<bool?> callback)
        {
            bool? isValid = BraskBackend.Get.HasService ? null : true;
            if (BraskBackend.Get.IsLoggedIn)
            {
                bool isWaiting = true;
                new ServerTimeRequest().Send(server =>
                {
                    isValid = IsValid(server);
                    isWaiting = false;
                }, (_, _) => isWaiting = false);
                while (isWaiting) yield return null;
            }
            callback(isValid);
        }
    }

    private static bool? IsValid(DateTimeOffset? server)
    {
        var here = World.Current.Time.UtcNow;
        BraskCore.Log($"Server Time: {server:u} Client Time: {here:u}");
        return server is { } time ? (here - time).TotalHours < Game.k_serverOffsetTolerance : null;
    }
}
