// The game listens to all devices all the time, and there is a single focus that all of them move. The device that the player is using
// only decides whether the focus is visible, and which keys texts name.
using System.Collections;
using Engine;

namespace BobbleRally;

/// <summary>Screens use this class to set the focus, and to decide whether keys and gamepad can move it.</summary>
[Order(-850)]
public sealed class GamepadController : Component
{
    /// <summary>The ways in which a remote control can drive.</summary>
    public enum ControlType { DPAD, SWIPE, ACCELEROMETER, TWO_BUTTONS }

    public enum UIMode { None, Enabled, Disabled }

    private const double k_secondsBetweenChecks = 1;

    private readonly List<IBraskInputProvider> m_found = [];
    private readonly List<SceneObject?> m_groups = [];
    private ControlType m_controlType = ControlType.TWO_BUTTONS;
    private UIMode m_uiMode;
    private bool m_isPlayersFocus;

    public InputProviderGroups Groups { get; set; } = new();

    /// <summary>
    /// The device that the player is using. At first it is the keyboard, so that a player without a mouse
    /// sees the focus; a moving mouse changes that.
    /// </summary>
    public DeviceInUse Device { get; private set; } = DeviceInUse.Keyboard;

    /// <summary>A gamepad is connected, whether the player is using it or not.</summary>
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

    public Selectable? CurrentSelectable => EventSystem.Current?.Selected?.Get<Selectable>();

    public static void SetSelectedElement(Selectable? selectable)
    {
        if (EventSystem.Current is not { } events || events.Selected == selectable?.Owner) return;
        events.Select(selectable?.Owner);
        Haste.NoteFocus();
    }

    /// <summary>Sets the focus, and returns it to this element whenever it is lost.</summary>
    public void SetFirstSelectedItem(Selectable? selectable)
    {
        if (EventSystem.Current is { } events) events.FirstSelected = selectable?.Owner;
        SetSelectedElement(selectable);
        m_isPlayersFocus = false;
    }

    /// <summary>Sets the focus unless the player has moved it or pressed something. For screens that learn late what should have it.</summary>
    public void SuggestFirstSelectedItem(Selectable? selectable)
    {
        if (!m_isPlayersFocus || CurrentSelectable is not { IsUsable: true }) SetFirstSelectedItem(selectable);
    }

    /// <summary>Must be off during a race, where the same keys drive.</summary>
    public void EnableUIControl(bool enable)
    {
        m_uiMode = enable ? UIMode.Enabled : UIMode.Disabled;
        RefreshNavigation();
    }

    public void RefreshControlConfig()
    {
        BraskInput.Get.DetachAllInputProviders();
        Groups.FindFor(m_controlType, m_groups);
        foreach (var group in m_groups) AttachAllInputProviders(group);
    }

    public void AttachAllInputProviders(SceneObject? group)
    {
        if (!group.IsAlive()) return;
        m_found.Clear();
        group.FindAllBelow(m_found);
        foreach (var provider in m_found) BraskInput.Get.AttachInputProvider(provider);
    }

    /// <summary>Updates the navigation of the event system from everything that may switch it off.</summary>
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

    protected override void OnFrame()
    {
        RefreshNavigation();
        if (BraskInput.UI.WasAnythingPressed || !Haste.IsOn && World.Input.WentUp(Key.MouseLeft)) Haste.NotePress();
        if (DeviceWatch.Find(World.Input) is not { } device) return;
        Device = device;
        m_isPlayersFocus |= device != DeviceInUse.Pointer || World.Input.WentDown(Key.MouseLeft);
    }

    protected override void OnAfterFrame()
    {
        bool hasFocus = m_uiMode != UIMode.Disabled;
        if (hasFocus && CurrentSelectable is not { IsUsable: true } && World.Find<ScreenManager>()?.FocusedScreen is { HasTransitionedIn: true } screen)
            FindFocus(screen);
        EventSystem.Current?.ShowSelection(hasFocus && Device != DeviceInUse.Pointer);
    }

    // The first choice of the screen, or else any element that can be pressed: a player without a pointer must never get stuck.
    private void FindFocus(ScreenBase screen) => SetFirstSelectedItem(
        screen.FirstSelectedUIObject is { IsUsable: true } first ? first
            : screen.Owner.FindAllBelow<Selectable>().Find(static selectable => selectable.IsUsable));

    private IEnumerator CheckForControllers()
    {
        while (true)
        {
            bool isConnected = World.Input.Gamepads.Count > 0;
            if (isConnected != IsConnected)
                World.Log(LogKind.Plain, $"[GamepadController] - Gamepad {(isConnected ? "Connected" : "Disconnected")}");
            IsConnected = isConnected;
            RefreshControlConfig();
            for (double next = Time.RealNow + k_secondsBetweenChecks; Time.RealNow < next;) yield return null;      // a Wait object would be garbage
        }
    }
}
