using Engine;

namespace BobbleRally;

/// <summary>The wheel of years for keys and gamepad: up and down turn it, accept takes the year.</summary>
public sealed class UIAgeGateScreenSelector : Selectable, ISubmitHandler
{
    internal BraskUIPulseScroller m_scrollControl = null!;
    internal YearWheel m_wheel = null!;

    private bool m_allowScroll, m_hadKeys, m_hasJustTurned;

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

    public override void OnSelect(InterfaceEvent happening)
    {
        base.OnSelect(happening);
        m_allowScroll = false;
    }

    // The key that led here turns nothing yet.
    protected override void OnFrame()
    {
        m_hadKeys = BraskInput.UI.HasNavigableType;
        if (!IsSelected || !m_hadKeys) return;
        bool hasJustTurned = m_hasJustTurned;
        m_hasJustTurned = false;
        if (!m_allowScroll) m_allowScroll = !World.Input.IsAnyHeld;
        else if (hasJustTurned) return;
        else if (m_scrollControl.ScrollUp) m_wheel.Turn(-1);
        else if (m_scrollControl.ScrollDown) m_wheel.Turn(1);
    }

    // Who comes from the mouse sees no focus, but a wheel: the first key turns it at once. In the next frame a quick tap would be over.
    protected override void OnAfterFrame()
    {
        if (m_hadKeys || !IsSelected || !BraskInput.UI.HasNavigableType) return;
        // Held on, it goes on turning; only its first pulse, in the next frame, has had its turn.
        m_allowScroll = m_hasJustTurned = true;
        if (BraskInput.UI.IsScrollUpPressed) m_wheel.Turn(-1);
        else if (BraskInput.UI.IsScrollDownPressed) m_wheel.Turn(1);
    }
}
