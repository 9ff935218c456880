using Engine;

namespace BobbleRally;

/// <summary>
/// Asks the system to deliver messages while the game is closed, and gives the online service the address for them. Without an
/// <see cref="IPushService"/> none of the events ever comes.
/// </summary>
public sealed class PushNotificationManager : Component
{
    private string? m_deviceToken;

    /// <summary>Gives the address of this device, as text and as the system delivered it.</summary>
    public event Action<string, byte[]?>? DeviceRegistrationSucceeded;
    public event Action? DeviceRegistrationFailed;
    public event Action? DeviceUnregistrationSucceeded;
    public event Action? DeviceUnregistrationFailed;
    public event Action? BackendRegistrationSucceeded;
    public event Action? BackendRegistrationFailed;
    public event Action? BackendUnregistrationSucceeded;
    public event Action? BackendUnregistrationFailed;

    private IPushService? Service => World.Own<Providers>().Find<IPushService>();

    private bool CanReachBackend => m_deviceToken != null && BraskBackend.Get.IsLoggedIn;

    public void RegisterDevice()
    {
        World.Log(LogKind.Plain, "Push: Register");
        Service?.Register(this);
    }

    public void UnregisterDevice()
    {
        World.Log(LogKind.Plain, "Push: Unregister");
        Service?.Unregister(this);
    }

    /// <summary>False when there is no address yet, or the player isn't logged in.</summary>
    public bool RegisterWithBackend()
    {
        if (!CanReachBackend) return false;
        World.Log(LogKind.Plain, "Push: Register with backend");
        BraskBackend.Get.RegisterForPushNotifications(
            m_deviceToken!, hasWorked => (hasWorked ? BackendRegistrationSucceeded : BackendRegistrationFailed)?.Invoke());
        return true;
    }

    /// <inheritdoc cref="RegisterWithBackend"/>
    [ForPhones] public bool UnregisterWithBackend()
    {
        if (!CanReachBackend) return false;
        World.Log(LogKind.Plain, "Push: Unregister with backend");
        BraskBackend.Get.UnregisterForPushNotifications(hasWorked => (hasWorked ? BackendUnregistrationSucceeded : BackendUnregistrationFailed)?.Invoke());
        return true;
    }

    // The system calls these methods with its decision. The address is never logged, as anybody who has it can send messages to the player.

    [ForPhones] public void OnDeviceRegistered(string deviceToken, byte[]? deviceTokenBytes)
    {
        World.Log(LogKind.Plain, "Push: Device registered");
        m_deviceToken = deviceToken;
        DeviceRegistrationSucceeded?.Invoke(deviceToken, deviceTokenBytes);
    }

    [ForPhones] public void OnDeviceRegistrationFail()
    {
        World.Log(LogKind.Plain, "Push: Device registration fail");
        m_deviceToken = null;
        DeviceRegistrationFailed?.Invoke();
    }

    /// <summary>The address stays known, so that the online service can be told to forget it.</summary>
    [ForPhones] public void OnDeviceUnregistered()
    {
        World.Log(LogKind.Plain, "Push: Device unregistered");
        DeviceUnregistrationSucceeded?.Invoke();
    }

    [ForPhones] public void OnDeviceUnregistrationFail() => DeviceUnregistrationFailed?.Invoke();
}
