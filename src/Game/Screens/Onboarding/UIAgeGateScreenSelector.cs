using Engine;

namespace BobbleRally;

/// <summary>The wheel of years for keys and gamepad: up and down turn it, accept takes the year.</summary>
public sealed class UIAgeGateScreenSelector : Selectable, ISubmitHandler
{
    internal BraskUIPulseScroller m_scrollControl = null!;
    internal YearWheel m_wheel = null!;

    private bool m_allowScroll;

    public event Action? OnAgeSelected;

    public void OnSubmit(InterfaceEvent happening)
    {
        happening.Use();
        OnAgeSelected?.Invoke();
    }

    public override void OnMove(MoveEvent move)
    {
        if (move.Direction is MoveDirection.Up or MoveDirection.Down) move.Use();
        else base.OnMove(move);
    }

    // The key that led here from a button turns nothing yet. Where no focus was to be seen, it was meant for the wheel.
    public override void OnSelect(InterfaceEvent happening)
    {
        base.OnSelect(happening);
        m_allowScroll = EventSystem.Current is { ShowsSelection: false };
    }

    protected override void OnFrame()
    {
        if (!IsSelected || !BraskInput.UI.HasNavigableType) return;
        if (!m_allowScroll) m_allowScroll = !World.Input.IsAnyHeld;
        else if (m_scrollControl.ScrollUp) m_wheel.Turn(-1);
        else if (m_scrollControl.ScrollDown) m_wheel.Turn(1);
    }
}
