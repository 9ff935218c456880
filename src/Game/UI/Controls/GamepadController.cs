// Which devices the game listens to. A desktop has them all at once, so it listens to the one that the player's hands are on:
// with the mouse there is no focus to keep, with keyboard or gamepad there is, and a click then counts only once.
using System.Collections;
using Engine;

namespace BobbleRally;

/// <summary>The one place through which screens move the focus, and switch its movement by keys and gamepad on and off.</summary>
[Order(-850)]
public sealed class GamepadController : Component
{
    /// <summary>How a remote control drives.</summary>
    public enum ControlType { DPAD, SWIPE, ACCELEROMETER, TWO_BUTTONS }

    public enum UIMode { None, Enabled, Disabled }

    private const double k_secondsBetweenChecks = 1;

    private readonly List<IBraskInputProvider> m_found = [];
    private ControlType m_controlType = ControlType.TWO_BUTTONS;
    private UIMode m_uiMode;

    public InputProviderGroups Groups { get; set; } = new();

    /// <summary>What the player's hands are on. The first screen shows its focus, until a pointer moves: whoever has none needn't look for it.</summary>
    public DeviceInUse Device { get; private set; } = DeviceInUse.Keyboard;

    /// <summary>There is a gamepad, in use or not.</summary>
    public bool IsConnected { get; private set; }

    public ControlType Control
    {
        get => m_controlType;
        set
        {
            m_controlType = value;
            RefreshControlConfig();
        }
    }

    /// <summary>Where the focus is, or would be for who took to keys now.</summary>
    internal Selectable? Wanted { get; private set; }

    public Selectable? CurrentSelectable => EventSystem.Current?.Selected?.Get<Selectable>();

    /// <summary>Moves the focus, if there is one. Else the element gets it as soon as the player takes to keys or gamepad.</summary>
    public static void SetSelectedElement(Selectable? selectable)
    {
        if (Game.GameController is { } controller) controller.Wanted = selectable;
        if (BraskInput.UI.HasNavigableType) EventSystem.Current?.Select(selectable?.Owner);
    }

    /// <summary>The same, and the focus comes back here whenever it is lost, also to a player who uses the mouse meanwhile.</summary>
    public void SetFirstSelectedItem(Selectable? selectable)
    {
        if (EventSystem.Current is { } events) events.FirstSelected = selectable?.Owner;
        SetSelectedElement(selectable);
    }

    /// <summary>Off in a race, where the same keys drive.</summary>
    public void EnableUIControl(bool enable)
    {
        m_uiMode = enable ? UIMode.Enabled : UIMode.Disabled;
        RefreshNavigation();
    }

    public void RefreshControlConfig()
    {
        BraskInput.Get.DetachAllInputProviders();
        var (first, second) = Groups.For(m_controlType, Device);
        AttachAllInputProviders(first);
        AttachAllInputProviders(second);
    }

    public void AttachAllInputProviders(SceneObject? group)
    {
        if (!group.IsAlive()) return;
        m_found.Clear();
        group.FindAllBelow(m_found);
        foreach (var provider in m_found) BraskInput.Get.AttachInputProvider(provider);
    }

    /// <summary>The one state behind the switch, whoever has a say in it.</summary>
    internal static void RefreshNavigation()
    {
        if (EventSystem.Current is { } events)
            events.SendsNavigation = Game.GameController is not { m_uiMode: UIMode.Disabled } && !IsAnyAutoNavOn();
    }

    private static bool IsAnyAutoNavOn()
    {
        var all = World.Current.FindAll<BraskUIBetterAutoNav>();
        for (int i = 0; i < all.Count; i++)
            if (all[i].IsRunning) return true;
        return false;
    }

    protected override void OnCreated()
    {
        Owner.Name = nameof(GamepadController);
        RefreshControlConfig();
        Run(CheckForControllers());
    }

    // Before the elements hear of a click, which is the pointer's alone. Whoever sees a focus may press it with any device.
    protected override void OnFrame()
    {
        RefreshNavigation();
        if (DeviceWatch.IsPointerUsed(World.Input)) Use(DeviceInUse.Pointer);
        else if (Device != DeviceInUse.Pointer) LookForKeys();
    }

    // After them: the key that brings the focus back presses nothing yet.
    protected override void OnAfterFrame()
    {
        LookForKeys();
        bool hasFocus = BraskInput.UI.HasNavigableType && m_uiMode != UIMode.Disabled;
        if (hasFocus && CurrentSelectable is not { IsUsable: true } && Game.ScreenManager?.FocusedScreen is { HasTransitionedIn: true }) WakeFocus();
        EventSystem.Current?.ShowSelection(hasFocus);
    }

    private void LookForKeys()
    {
        if (DeviceWatch.IsKeyboardUsed(World.Input)) Use(DeviceInUse.Keyboard);
        if (DeviceWatch.IsGamepadUsed(World.Input)) Use(DeviceInUse.Gamepad);
    }

    private void Use(DeviceInUse device)
    {
        if (device == Device) return;
        Device = device;
        RefreshControlConfig();
    }

    // Where it was asked for meanwhile, else where the screen begins, else anywhere: a player without a pointer must never be stuck.
    private void WakeFocus()
    {
        if (Wanted is not { IsUsable: true } && Game.ScreenManager?.FocusedScreen is { } screen)
            Wanted = screen.FirstSelectedUIObject is { IsUsable: true } first ? first
                : screen.Owner.FindAllBelow<Selectable>().Find(selectable => selectable.IsUsable);
        SetFirstSelectedItem(Wanted);
    }

    private IEnumerator CheckForControllers()
    {
        while (true)
        {
            bool isConnected = World.Input.Gamepads.Count > 0;
            if (isConnected != IsConnected)
                World.Log(LogKind.Plain, $"[GamepadController] - Gamepad {(isConnected ? "Connected" : "Disconnected")}");
            IsConnected = isConnected;
            RefreshControlConfig();
            for (double next = Time.RealNow + k_secondsBetweenChecks; Time.RealNow < next;) yield return null;      // a wait would be garbage
        }
    }
}
