using System.Collections;
using System.Globalization;
using Engine;

namespace BobbleRally;

/// <summary>The online service learns that the player is here, and says whether it still understands this version of the game.</summary>
public sealed class ServiceWakeUp : Component
{
    private bool m_isDue = true, m_isWakingUp;

    public bool IsVersionValid { get; private set; } = true;
    public string ServerVersion { get; private set; } = "";
    public string FriendCode { get; private set; } = "";

    /// <summary>Called by the root, before anybody can log in.</summary>
    public void ListenToBackend() => BraskBackend.Create().ServerLogInSuccess += _ => WakeUp();

    // The window was minimised and is back. On a machine that stays connected no log-in follows that would send it.
    protected override void OnBackground()
    {
        if (World.IsInBackground) return;
        m_isDue = true;
        WakeUp();
    }

    /// <summary>Once for each time that the player arrives, and again as long as it fails.</summary>
    private void WakeUp()
    {
        if (!m_isDue || m_isWakingUp || !BraskBackend.Get.IsLoggedIn) return;
        m_isWakingUp = true;
        BraskBackend.Get.Execute(Game.k_serverWakeUpKey, DescribeClient(), OnWokenUp, (_, _) => EndWakeUp(false));
    }

    private Dictionary<string, object?> DescribeClient() => new()
    {
        ["clientInformation"] = new Dictionary<string, object?>
        {
            ["utcTime"] = World.Time.UtcNow.UtcDateTime,
            ["localTime"] = World.Time.LocalNow.DateTime,
            ["version"] = Version.Parse(BraskCore.GetBundleVersion()).Build,
            ["platform"] = BraskCore.IsDeviceAmazon ? "Amazon" : "Android",
            ["languageCode"] = BraskCore.GetSystemLanguageString(),
        },
    };

    private void OnWokenUp(IReadOnlyDictionary<string, object?>? reply)
    {
        var answer = new ResponseHelper(reply);
        m_isDue = false;
        if (!answer.GetBool("validClientVersion", false)) IsVersionValid = false;
        TakeFriendCode(answer.GetString("friendCode", ""));
        ServerVersion = answer.GetString("serverVersion", "");
        EndWakeUp(true);
    }

    private void TakeFriendCode(string friendCode)
    {
        if (friendCode == FriendCode) return;
        FriendCode = friendCode;
        Game.TellOfFriendCode();
    }

    private void EndWakeUp(bool success)
    {
        m_isWakingUp = false;
        Game.TellOfWakeup(success);
    }
}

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
                BraskBackend.Get.Execute(Game.k_serverTimeKey, reply => (isValid, isWaiting) = (IsClockValid(reply), false), (_, _) => isWaiting = false);
                while (isWaiting) yield return null;
            }
            callback(isValid);
        }
    }

    private static bool IsClockValid(IReadOnlyDictionary<string, object?>? reply)
    {
        const DateTimeStyles Universal = DateTimeStyles.AssumeUniversal | DateTimeStyles.AdjustToUniversal;
        string text = new ResponseHelper(reply).GetString("serverTime", "");
        return DateTimeOffset.TryParseExact(text, "yyyy-MM-dd'T'HH:mm:ss.fff'Z'", CultureInfo.InvariantCulture, Universal, out var server)
            && (World.Current.Time.UtcNow - server).TotalHours < Game.k_serverOffsetTolerance;
    }
}
