using System.Collections;
using Engine;

namespace BobbleRally;

/// <summary>Whether the machine's clock can be trusted with what opens after hours.</summary>
public static class ClientTime
{
    extension(Game)
    {
        /// <summary>For a routine of the caller: tells whether the machine's clock isn't ahead of the service's.</summary>
        public static IEnumerator ValidateClientTime(Action<bool> callback)
        {
            bool isValid = false;
            if (BraskBackend.Get.IsLoggedIn)
            {
                bool isWaiting = true;
                new ServerTimeRequest().Send(server => (isValid, isWaiting) = (IsValid(server), false), (_, _) => isWaiting = false);
                while (isWaiting) yield return null;
            }
            callback(isValid);
        }
    }

    private static bool IsValid(DateTimeOffset? server) =>
        server is { } time && (World.Current.Time.UtcNow - time).TotalHours < Game.k_serverOffsetTolerance;
}
