namespace BobbleRally;

/// <summary>Notices that the system shows while the game is away.</summary>
public sealed class BraskNotifications : BraskSingleton<BraskNotifications>
{
    /// <summary>No system shows any yet, so nobody is asked whether they want them.</summary>
    public bool IsSupported { get; set; }

    /// <summary>The player came back through one of our own notices; what it carries.</summary>
    public event Action<IReadOnlyDictionary<string, string>>? NotificationReceived;

    public void Receive(IReadOnlyDictionary<string, string> parameters) => NotificationReceived?.Invoke(parameters);
}
