using System.Collections;
using System.Globalization;
using Engine;

namespace BobbleRally;

// The online service learns that the player is here, and says whether it still understands this version of the game.
public sealed partial class Game
{
    private bool m_sendWakeUpEventToServer = true, m_isWakingUp, m_validClientVersion = true, m_friendCodesEnabled = true;
    private string m_serverVersion = "", m_friendCode = "";

    /// <summary>The service has been told, or couldn't be.</summary>
    public static event Action<bool>? OnWakeup
    {
        add => World.Current.Own<Listeners>().Wakeup += value;
        remove => World.Current.Own<Listeners>().Wakeup -= value;
    }

    public static event Action? OnFriendCodeUpdated
    {
        add => World.Current.Own<Listeners>().FriendCodeUpdated += value;
        remove => World.Current.Own<Listeners>().FriendCodeUpdated -= value;
    }

    /// <summary>Off: this version is too old to play with others.</summary>
    public static bool ValidClientVersion => Get.m_validClientVersion;

    public static string ServerVersion => Get.m_serverVersion;
    public static string FriendCode => Get.m_friendCode;
    public static bool FriendCodesEnabled => Get.m_friendCodesEnabled;

    /// <summary>For a routine of the caller: tells whether the machine's clock isn't ahead of the service's.</summary>
    public static IEnumerator ValidateClientTime(Action<bool> callback)
    {
        bool isValid = false;
        if (BraskBackend.Get.IsLoggedIn)
        {
            bool isWaiting = true;
            BraskBackend.Get.Execute(k_serverTimeKey, reply => (isValid, isWaiting) = (IsClockValid(reply), false), (_, _) => isWaiting = false);
            while (isWaiting) yield return null;
        }
        callback(isValid);
    }

    // The window was minimised and is back. On a machine that stays connected no log-in follows that would send it.
    protected override void OnBackground()
    {
        if (World.IsInBackground) return;
        m_sendWakeUpEventToServer = true;
        WakeUp();
    }

    private static bool IsClockValid(IReadOnlyDictionary<string, object?>? reply)
    {
        const DateTimeStyles Universal = DateTimeStyles.AssumeUniversal | DateTimeStyles.AdjustToUniversal;
        string text = new ResponseHelper(reply).GetString("serverTime", "");
        return DateTimeOffset.TryParseExact(text, "yyyy-MM-dd'T'HH:mm:ss.fff'Z'", CultureInfo.InvariantCulture, Universal, out var server)
            && (World.Current.Time.UtcNow - server).TotalHours < k_serverOffsetTolerance;
    }

    private static void SwapToNonCoppaBackend()
    {
        BraskCore.Log("Game: swapping to non-COPPA backend credentials");
        BraskBackend.Get.IsForChildren = false;
    }

    private void ListenToBackend() => BraskBackend.Create().ServerLogInSuccess += _ => WakeUp();

    /// <summary>Once for each time that the player arrives, and again as long as it fails.</summary>
    private void WakeUp()
    {
        if (!m_sendWakeUpEventToServer || m_isWakingUp || !BraskBackend.Get.IsLoggedIn) return;
        m_isWakingUp = true;
        BraskBackend.Get.Execute(k_serverWakeUpKey, DescribeClient(), OnWokenUp, (_, _) => EndWakeUp(false));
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
        m_sendWakeUpEventToServer = false;
        if (!answer.GetBool("validClientVersion", false))
        {
            m_validClientVersion = false;
            Run(DelayedOpenNewVersionPopup());
        }
        TakeFriendCode(answer.GetString("friendCode", ""));
        m_serverVersion = answer.GetString("serverVersion", "");
        EndWakeUp(true);
    }

    private void TakeFriendCode(string friendCode)
    {
        if (friendCode == m_friendCode) return;
        m_friendCode = friendCode;
        World.Own<Listeners>().FriendCodeUpdated?.Invoke();
    }

    private void EndWakeUp(bool success)
    {
        m_isWakingUp = false;
        World.Own<Listeners>().Wakeup?.Invoke(success);
    }
}
