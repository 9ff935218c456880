using Engine;

namespace BobbleRally;

/// <summary>The objects that hold the input providers for each kind of device. Missing ones are ignored.</summary>
public sealed record InputProviderGroups
{
    public SceneObject? TouchScreen { get; init; }
    public SceneObject? AndroidButtons { get; init; }
    public SceneObject? TVOSTwoButtons { get; init; }
    public SceneObject? TVOSDPad { get; init; }
    public SceneObject? TVOSSwipe { get; init; }
    public SceneObject? TVOSAccelerometer { get; init; }

    /// <summary>The remote control of a television. On a desktop, this is the keyboard in the menus.</summary>
    public SceneObject? FireTVRemote { get; init; }
    public SceneObject? FireTVGamepad { get; init; }

    /// <summary>Finds the groups for this device, in the order in which they are read.</summary>
    public void FindFor(GamepadController.ControlType control, List<SceneObject?> groups)
    {
        groups.Clear();
        if (BraskCore.IsDeviceTVOS) groups.Add(ForTVOS(control));
        else if (BraskCore.IsDeviceTV) groups.AddRange((ReadOnlySpan<SceneObject?>)[FireTVRemote, FireTVGamepad]);
        else groups.AddRange((ReadOnlySpan<SceneObject?>)[TouchScreen, AndroidButtons, FireTVRemote, FireTVGamepad]);
    }

    private SceneObject? ForTVOS(GamepadController.ControlType control) => control switch
    {
        GamepadController.ControlType.DPAD => TVOSDPad,
        GamepadController.ControlType.SWIPE => TVOSSwipe,
        GamepadController.ControlType.ACCELEROMETER => TVOSAccelerometer,
        _ => TVOSTwoButtons,
    };
}
