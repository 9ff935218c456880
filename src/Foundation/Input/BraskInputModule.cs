using Engine;

namespace BobbleRally;

/// <summary>Submit and cancel come from whatever provider is attached, so every device can press the selected element.</summary>
public sealed class BraskInputModule : InputModule
{
    protected override bool IsSubmitPressed => BraskInput.UI.WasSelectPressed;
    protected override bool IsCancelPressed => BraskInput.UI.WasCancelPressed;
}
