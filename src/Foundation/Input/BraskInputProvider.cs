using Engine;

namespace BobbleRally;

public abstract class BraskInputProvider : Component, IBraskInputProvider
{
    public string ProviderName { get; set; } = "";
    public EBraskInputProviderType DeviceType { get; set; }
}

/// <summary>Turns one kind of device into gas and brake.</summary>
public abstract class BraskInputProvider_DragRacer : BraskInputProvider, IBraskInputProvider_DragRacer
{
    public abstract bool IsAcceleratePressed();
    public abstract bool IsBrakePressed();
}
