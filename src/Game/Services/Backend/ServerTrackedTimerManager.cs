using System.Collections;
using System.Globalization;
using Engine;

namespace BobbleRally;

/// <summary>
/// Stores at the service when waiting times end, so that they are the same on all of the player's machines. The timers themselves belong to other
/// classes, which report each new end here and listen to <see cref="TimerReceived"/>.
/// </summary>
public sealed class ServerTrackedTimerManager : Component
{
    private const string k_serverUpdateKey = EventName.k_setServerTrackedTimer;

    private static readonly string[] k_TimerTypeNames =
        [TimerField.k_gift, TimerField.k_stuntTracker, TimerField.k_watch2Upgrade, TimerField.k_rewardPopup];

    // The service sends timers under other names than it receives them.
    private static readonly string[] s_replyKeys =
        [TimerField.k_giftTime, TimerField.k_stuntTrackerTime, TimerField.k_watch2UpgradeTime, TimerField.k_rewardPopupTime];

    public enum TimerType { Gift, StuntTracker, Watch2Upgrade, RewardPopup }

    /// <summary>The service's end of a timer. Listeners adopt it without sending it back.</summary>
    public event Action<TimerType, DateTimeOffset>? TimerReceived;

    /// <summary>Sends the new end of a timer. Offline it isn't sent, nor later.</summary>
    /// <param name="updateComplete">Gets true when the service has stored it.</param>
    public void UpdateTimer(TimerType timerType, DateTimeOffset? time, Action<bool>? updateComplete)
    {
        if (time is { } end) Run(SendTimer(timerType, end, updateComplete));
        else updateComplete?.Invoke(false);
    }

    /// <param name="scriptData">The reply to the wake-up request.</param>
    public void UpdateTimersFromServer(ResponseHelper scriptData)
    {
        for (int i = 0; i < s_replyKeys.Length; i++)
            if (ParseTimeFromServerResponse(scriptData, s_replyKeys[i]) is { } time) TimerReceived?.Invoke((TimerType)i, time);
    }

    /// <summary>Null when the time is missing or can't be read.</summary>
    public static DateTimeOffset? ParseTimeFromServerResponse(ResponseHelper scriptData, string timeKey)
    {
        const DateTimeStyles Universal = DateTimeStyles.AssumeUniversal | DateTimeStyles.AdjustToUniversal;
        if (!scriptData.ContainsKey(timeKey)) return null;
        string text = scriptData.GetString(timeKey, "");
        if (DateTimeOffset.TryParseExact(text, "yyyy-MM-dd'T'HH:mm:ss.fff'Z'", CultureInfo.InvariantCulture, Universal, out var time)) return time;
        BraskCore.LogError($"ServerTrackedTimerManager: \"{text}\" is no time for {timeKey}");
        return null;
    }

    private static IEnumerator SendTimer(TimerType timerType, DateTimeOffset time, Action<bool>? updateComplete)
    {
        bool updateSuccessful = false, submitting = BraskBackend.Get.IsLoggedIn;
        if (submitting)
        {
            yield return BraskPlayerPrefs.UntilSaved();
            var data = new Dictionary<string, object?> { [TimerField.k_timer] = k_TimerTypeNames[(int)timerType], [TimerField.k_time] = time };
            BraskBackend.Get.Execute(k_serverUpdateKey, data, _ =>
            {
                updateSuccessful = true;
                submitting = false;
            }, (_, _) => submitting = false);
        }
        while (submitting) yield return null;
        updateComplete?.Invoke(updateSuccessful);
    }
}
