using Engine;

namespace BobbleRally;

/// <summary>Objects that carry the input providers of one kind of device. One that is missing contributes nothing.</summary>
public sealed record InputProviderGroups
{
    public SceneObject? TouchScreen { get; init; }
    public SceneObject? AndroidButtons { get; init; }
    public SceneObject? TVOSTwoButtons { get; init; }
    public SceneObject? TVOSDPad { get; init; }
    public SceneObject? TVOSSwipe { get; init; }
    public SceneObject? TVOSAccelerometer { get; init; }

    /// <summary>A television's remote control; on a desktop, the keyboard in the menus.</summary>
    public SceneObject? FireTVRemote { get; init; }
    public SceneObject? FireTVGamepad { get; init; }

    /// <summary>In the order in which they are asked.</summary>
    public SceneObject?[] For(GamepadController.ControlType control) => this switch
    {
        _ when BraskCore.IsDeviceTVOS => [ForTVOS(control)],
        _ when BraskCore.IsDeviceTV => [FireTVRemote, FireTVGamepad],
        _ => [TouchScreen, AndroidButtons, FireTVRemote, FireTVGamepad],
    };

    private SceneObject? ForTVOS(GamepadController.ControlType control) => control switch
    {
        GamepadController.ControlType.DPAD => TVOSDPad,
        GamepadController.ControlType.SWIPE => TVOSSwipe,
        GamepadController.ControlType.ACCELEROMETER => TVOSAccelerometer,
        _ => TVOSTwoButtons,
    };
}
