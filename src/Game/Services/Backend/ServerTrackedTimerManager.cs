using Engine;

namespace BobbleRally;

/// <summary>Keeps ends of waiting times on the server too. Without one, the machine's own are all there is.</summary>
public sealed class ServerTrackedTimerManager : Component
{
    public enum TimerType { Gift, StuntTracker, Watch2Upgrade, RewardPopup }

    public void UpdateTimer(TimerType timerType, DateTimeOffset? time, Action<bool>? updateComplete) => updateComplete?.Invoke(false);
}
