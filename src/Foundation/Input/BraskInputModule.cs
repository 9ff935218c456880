using Engine;

namespace BobbleRally;

/// <summary>Submit and cancel come from whatever provider is attached, so every device can press the selected element.</summary>
public sealed class BraskInputModule : InputModule
{
    private bool m_isTooHasty;

    protected override bool IsSubmitPressed => BraskInput.UI.WasSelectPressed && !Haste.HasFocusMoved;
    protected override bool IsCancelPressed => BraskInput.UI.WasCancelPressed || BraskInput.UI.WasBackPressed;

    protected override bool IsPointerHeld()
    {
        bool isHeld = World.Input.IsHeld(Key.MouseLeft);
        m_isTooHasty = isHeld && (m_isTooHasty || Haste.IsOn && World.Input.WentDown(Key.MouseLeft));
        return isHeld && !m_isTooHasty;
    }
}
