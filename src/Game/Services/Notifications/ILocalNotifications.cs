namespace BobbleRally;

/// <summary>The system's own notifications. Each appears at its time unless it is cancelled first; cancelling one that is shown removes it.</summary>
public interface ILocalNotifications
{
    /// <summary>This machine can show notifications.</summary>
    bool IsAvailable { get; }

    /// <summary>Returns the id for <see cref="Cancel"/>.</summary>
    int Schedule(long secondsFromNow, string title, string body);

    /// <summary>Does nothing for an unknown id.</summary>
    void Cancel(int id);
}
