namespace BobbleRally;

/// <summary>What kind of device answers.</summary>
public enum EBraskInputProviderType
{
    /// <summary>Any other device: it drives, and wakes no focus in the menus.</summary>
    NONE,
    KEYBOARD,
    TOUCHSCREEN,
    GAMEPAD,

    /// <summary>The keys of the machine itself, such as "back".</summary>
    OSKEYS,
}

public interface IBraskInputProvider
{
    string ProviderName { get; }
    EBraskInputProviderType DeviceType { get; }

    /// <summary>The component's own switch. What is attached answers all the same.</summary>
    bool IsEnabled { get; set; }
}

public interface IBraskInputProvider_DragRacer
{
    bool IsAcceleratePressed();
    bool IsBrakePressed();
}

public interface IBraskInputProvider_UI
{
    bool WasAcceptPressed();
    bool WasSelectPressed();
    bool WasCancelPressed();
    bool WasQuickStartPressed();
    bool WasPausePressed();
    bool WasBackPressed();

    /// <summary>The key that accepts or selects is still down.</summary>
    bool IsAcceptHeld();

    bool IsScrollLeftPressed();
    bool IsScrollRightPressed();
    bool IsScrollUpPressed();
    bool IsScrollDownPressed();
}
