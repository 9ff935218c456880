using Engine;

namespace BobbleRally;

/// <summary>
/// Asks the system to deliver messages while the game is closed, and tells the online service where to. Desktops have no such service, so
/// the system never answers.
/// </summary>
public sealed class PushNotificationManager : Component
{
    private string? m_deviceToken;

    /// <summary>With the address of this device, as text and as the system delivered it.</summary>
    public event Action<string, byte[]?>? DeviceRegistrationSucceeded;
    public event Action? DeviceRegistrationFailed;
    public event Action? BackendRegistrationSucceeded;
    public event Action? BackendRegistrationFailed;

    public void RegisterDevice() => World.Log(LogKind.Plain, "Push: Register");

    public void UnregisterDevice() => World.Log(LogKind.Plain, "Push: Unregister");

    /// <summary>False when there is no address yet or nobody is logged in.</summary>
    public bool RegisterWithBackend()
    {
        if (m_deviceToken == null || !BraskBackend.Get.IsLoggedIn) return false;
        World.Log(LogKind.Plain, "Push: Register with backend");
        BraskBackend.Get.RegisterForPushNotifications(m_deviceToken, hasWorked =>
        {
            if (hasWorked) BackendRegistrationSucceeded?.Invoke();
            else BackendRegistrationFailed?.Invoke();
        });
        return true;
    }

    /// <summary>For the system, when it has decided.</summary>
    public void OnDeviceRegistered(string deviceToken, byte[]? deviceTokenBytes)
    {
        m_deviceToken = deviceToken;
        DeviceRegistrationSucceeded?.Invoke(deviceToken, deviceTokenBytes);
    }

    public void OnDeviceRegistrationFail()
    {
        m_deviceToken = null;
        DeviceRegistrationFailed?.Invoke();
    }
}
