using System.Collections;
using Engine;

namespace BobbleRally;

/// <summary>Whether the machine's clock can be trusted with what opens after hours.</summary>
public static class ClientTime
{
    extension(Game)
    {
        /// <summary>Somebody can say what time it is: the service, or the machine itself in a game without one.</summary>
        public static bool CanValidateClientTime => !BraskBackend.Get.HasService || BraskBackend.Get.IsLoggedIn;

        /// <summary>For a routine of the caller.</summary>
        /// <param name="callback">Hears whether the machine's clock isn't ahead of the service's; nothing when the service hasn't said.</param>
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
