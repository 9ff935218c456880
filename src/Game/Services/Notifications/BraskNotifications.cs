namespace BobbleRally;

/// <summary>Notices that the system shows while the game is away. None are shown yet.</summary>
public sealed class BraskNotifications : BraskSingleton<BraskNotifications>
{
    /// <summary>The player came back through one of our own notices; what it carries.</summary>
    public event Action<IReadOnlyDictionary<string, string>>? NotificationReceived;

    public void Receive(IReadOnlyDictionary<string, string> parameters) => NotificationReceived?.Invoke(parameters);
}
