namespace BobbleRally;

/// <summary>The system's own notices. Each shows at its time, unless it is cancelled before; a shown one disappears when it is cancelled.</summary>
public interface ILocalNotifications
{
    /// <summary>The player sees them on this machine.</summary>
    bool IsAvailable { get; }

    /// <summary>Its number cancels it again.</summary>
    int Schedule(long secondsFromNow, string title, string body);

    /// <summary>Does nothing for one that it doesn't know.</summary>
    void Cancel(int id);
}
