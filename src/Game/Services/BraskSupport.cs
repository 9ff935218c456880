namespace BobbleRally;

/// <summary>Help from the makers. Nobody answers yet.</summary>
public sealed class BraskSupport : BraskSingleton<BraskSupport>
{
    /// <summary>Asks them for less.</summary>
    public bool IsForChildren { get; set; } = true;

    /// <summary>For a help desk that sends its answers as messages of the system.</summary>
    public void RegisterDeviceToken(string token) { }
}
