namespace BobbleRally;

/// <summary>Help from the makers. Nobody answers yet.</summary>
public sealed class BraskSupport : BraskSingleton<BraskSupport>
{
    /// <summary>For a help desk that sends its answers as messages of the system.</summary>
    public void RegisterDeviceToken(string token) { }
}
