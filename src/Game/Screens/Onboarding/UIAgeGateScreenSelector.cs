using Engine;

namespace BobbleRally;

/// <summary>Controls the wheel of years with keys and gamepad: up and down turn it, and accept confirms the year.</summary>
public sealed class UIAgeGateScreenSelector : Selectable, ISubmitHandler
{
    // A held key turns the wheel faster after some years: seconds from one year to the next, and the number of years before that.
    private const float k_calm = 0.1f, k_hasty = 0.04f;
    private const int k_calmYears = 9;

    internal BraskUIPulseScroller m_scrollControl = null!;
    internal YearWheel m_wheel = null!;

    private bool m_allowScroll;
    private int m_yearsHeld;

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

    // The key that has opened this screen must not turn the wheel.
    protected override void OnFrame()
    {
        ReadDigits();
        if (!World.Input.IsAnyHeld) m_yearsHeld = 0;
        m_scrollControl.Scroll_PulseTime = m_yearsHeld < k_calmYears ? k_calm : k_hasty;
        if (!IsSelected) return;
        if (!m_allowScroll) m_allowScroll = !World.Input.IsAnyHeld;
        else if (m_scrollControl.ScrollUp) Turn(-1);
        else if (m_scrollControl.ScrollDown) Turn(1);
    }

    private void Turn(int years)
    {
        m_wheel.Turn(years);
        m_yearsHeld++;
    }

    /// <summary>The player can also type the year on a keyboard.</summary>
    private void ReadDigits()
    {
        for (int digit = 0; digit < 10; digit++)
            if (World.Input.WentDown(Key.Digit0 + digit)) m_wheel.Type((char)('0' + digit));
    }
}
