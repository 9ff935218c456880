using Engine;

namespace BobbleRally;

/// <summary>Asks the system to deliver messages while the game is closed. Desktops have no such service, so none ever answers.</summary>
public sealed class PushNotificationManager : Component
{
    public event Action? DeviceRegistrationSucceeded;
    public event Action? DeviceRegistrationFailed;

    public void RegisterDevice() => World.Log(LogKind.Plain, "Push: Register");

    public void UnregisterDevice() => World.Log(LogKind.Plain, "Push: Unregister");

    /// <summary>For the service, when it has decided.</summary>
    public void OnDeviceRegistered() => DeviceRegistrationSucceeded?.Invoke();

    public void OnDeviceRegistrationFail() => DeviceRegistrationFailed?.Invoke();
}
