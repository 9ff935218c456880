/*
 * Builds the input providers for all devices and hands them to GamepadController. AddTo registers
 * the analog axes, adds the controller and the mouse arrow, and then fills one child object for
 * each kind of device. The controller attaches the groups that InputProviderGroups.FindFor picks
 * for the platform, so a key defined here works only if its group is among them.
 */
using Engine;

namespace BobbleRally;

/// <summary>Defines which keys, buttons and sticks do what. README.md has the list for players.</summary>
public static class Controls
{
    /// <summary>
    /// Providers find an axis by its name, so AddTo and the methods that fill the groups must use
    /// the same constants.
    /// </summary>
    private const string k_gasAxis = "Gas", k_brakeAxis = "Brake", k_acrossAxis = "Stick across", k_alongAxis = "Stick along";
    /// <summary>
    /// DeviceWatch has a limit of its own: a trigger at 0.3 is beyond the 0.2 here, but counts as
    /// use of the gamepad only above 0.5.
    /// </summary>
    private const float k_triggerDeadZone = 0.2f, k_stickDeadZone = 0.5f;

    // These work at any time, whichever device the player is using, so they belong to none of the devices below.
    private static readonly (Key Gas, Key Brake)[] s_pedals =
        [(Key.Right, Key.Left), (Key.D, Key.A), (Key.Up, Key.Down), (Key.W, Key.S), (Key.PadA, Key.PadX)];

    /// <summary>Adds the controller, with the input of all devices, to this object.</summary>
    public static GamepadController AddTo(SceneObject owner)
    {
        var input = owner.World.Input;
        input.AddAxis(k_gasAxis, new InputAxis { Stick = PadAxis.RightTrigger });
        input.AddAxis(k_brakeAxis, new InputAxis { Stick = PadAxis.LeftTrigger });
        input.AddAxis(k_acrossAxis, new InputAxis { Stick = PadAxis.LeftX });
        input.AddAxis(k_alongAxis, new InputAxis { Stick = PadAxis.LeftY });
        var controller = owner.Add<GamepadController>();
        owner.Add<MouseArrow>();
        // Made ahead of the other groups because a television needs the pedals and ways out in it:
        // FindFor leaves out "AlwaysThere" there.
        var remote = NewGroup(owner, "Keyboard", AddKeyboard);
        if (BraskCore.IsDeviceTV) AddDriving(remote);       // on a television, the devices of the menus are the only ones
        // Setting the groups attaches nothing by itself. RefreshControlConfig does that, and the
        // controller repeats it about once a second.
        controller.Groups = new InputProviderGroups
        {
            TouchScreen = NewGroup(owner, "TouchScreen", AddPointer),
            AndroidButtons = NewGroup(owner, "AlwaysThere", AddDriving),
            FireTVRemote = remote,
            FireTVGamepad = NewGroup(owner, "Gamepad", AddGamepad),
        };
        return controller;
    }

    /// <summary>
    /// The providers must sit on or below the returned object, as the controller collects them from
    /// there when it attaches the group.
    /// </summary>
    private static SceneObject NewGroup(SceneObject owner, string name, Action<SceneObject> fill)
    {
        var group = owner.World.Create(name, owner);
        fill(group);
        return group;
    }

    private static void AddPointer(SceneObject group) => Add<BraskInputProvider_TouchDragRacer>(group, "Pointer", EBraskInputProviderType.TOUCHSCREEN);

    private static void AddDriving(SceneObject group)
    {
        AddPedals(group);
        AddWaysOut(group);
    }

    private static void AddPedals(SceneObject group)
    {
        // A provider holds one key for gas and one for the brake, so each pair gets its own, with
        // a name such as "Pedals D A".
        foreach (var (gas, brake) in s_pedals)
        {
            var keys = Add<BraskInputProvider_ButtonDragRacer>(group, $"Pedals {gas} {brake}", EBraskInputProviderType.NONE);
            keys.AccelerateKeyCode = gas;
            keys.BrakeKeyCode = brake;
        }
        var triggers = Add<BraskInputProvider_AnalogDragRacer>(group, "Triggers", EBraskInputProviderType.NONE);
        triggers.AccelerateAxisName = k_gasAxis;
        triggers.AccelerateAxisPositive = true;
        triggers.BrakeAxisName = k_brakeAxis;
        triggers.BrakeAxisPositive = true;
        triggers.AxisDeadZone_01 = k_triggerDeadZone;
    }

    // Back and pause must not share a key: in a race both are checked in the same frame, and one would undo the other.
    private static void AddWaysOut(SceneObject group)
    {
        var keys = Add<BraskInputProvider_UI>(group, "System keys", EBraskInputProviderType.OSKEYS);
        keys.BackKeyCode = Key.Escape;
        keys.PauseKeyCode = Key.P;
        keys.QuickStartKeyCode = Key.Q;
        // A second provider, as each has room for only one key per action. Escape and PadB both go
        // back.
        var buttons = Add<BraskInputProvider_UI>(group, "System buttons", EBraskInputProviderType.OSKEYS);
        buttons.BackKeyCode = Key.PadB;
        buttons.PauseKeyCode = Key.PadStart;
        buttons.QuickStartKeyCode = Key.PadY;
    }

    private static void AddKeyboard(SceneObject group)
    {
        var keys = Add<BraskInputProvider_UI>(group, "Keyboard", EBraskInputProviderType.KEYBOARD);
        keys.AcceptKeyCode = Key.Enter;
        keys.SelectKeyCode = Key.Enter;
        keys.ScrollLeftKeyCode = Key.Left;
        keys.ScrollRightKeyCode = Key.Right;
        keys.ScrollUpKeyCode = Key.Up;
        keys.ScrollDownKeyCode = Key.Down;
        // Only accepts and selects; the arrows are already read by the provider above.
        var space = Add<BraskInputProvider_UI>(group, "Space bar", EBraskInputProviderType.KEYBOARD);
        space.AcceptKeyCode = Key.Space;
        space.SelectKeyCode = Key.Space;
    }

    private static void AddGamepad(SceneObject group)
    {
        var pad = Add<BraskInputProvider_UI>(group, "Gamepad", EBraskInputProviderType.GAMEPAD);
        // PadA is also a gas pedal in s_pedals, so a race has to switch the menus' navigation off
        // with EnableUIControl.
        pad.AcceptKeyCode = Key.PadA;
        pad.SelectKeyCode = Key.PadA;
        pad.ScrollLeftKeyCode = Key.PadLeft;
        pad.ScrollRightKeyCode = Key.PadRight;
        pad.ScrollUpKeyCode = Key.PadUp;
        pad.ScrollDownKeyCode = Key.PadDown;
        pad.AnalogScroll_HorizontalAxisName = k_acrossAxis;
        pad.AnalogScroll_VerticalAxisName = k_alongAxis;
        pad.AnalogScroll_MinimumValue = k_stickDeadZone;
    }

    private static T Add<T>(SceneObject group, string name, EBraskInputProviderType type) where T : BraskInputProvider, new()
    {
        // Name and type are set only after Add returns, so whatever a provider does while being
        // added can't rely on them.
        var provider = group.Add<T>();
        provider.ProviderName = name;
        provider.DeviceType = type;
        return provider;
    }
}
