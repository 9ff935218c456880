using Engine;

namespace BobbleRally;

public interface IBraskUIScroller
{
    bool ScrollLeft { get; }
    bool ScrollRight { get; }
    bool ScrollUp { get; }
    bool ScrollDown { get; }
}

/// <summary>
/// Turns a held direction into single pulses: the first comes at once, the second after a delay, and then one after each pulse
/// time. It also works while the game is paused.
/// </summary>
[Order(-10)]
public sealed class BraskUIPulseScroller : BraskUIElement, IBraskUIScroller
{
    private Direction m_left, m_right, m_up, m_down;
    private float m_pressTime;

    public float Scroll_PulseDelay { get; set; } = 0.5f;
    public float Scroll_PulseTime { get; set; } = 0.1f;

    public bool ScrollLeft => m_left.HasPulse;
    public bool ScrollRight => m_right.HasPulse;
    public bool ScrollUp => m_up.HasPulse;
    public bool ScrollDown => m_down.HasPulse;

    protected override void OnFrame()
    {
        if (HasChanged())
        {
            m_pressTime = 0;
            m_left.Forget();
            m_right.Forget();
            m_up.Forget();
            m_down.Forget();
        }
        // Only the first direction that is held counts.
        if (m_left.IsHeld) Count(ref m_left);
        else if (m_right.IsHeld) Count(ref m_right);
        else if (m_up.IsHeld) Count(ref m_up);
        else if (m_down.IsHeld) Count(ref m_down);
        m_pressTime += Time.RealDelta;
    }

    // A second change in the same frame is read in the next one.
    private bool HasChanged() =>
        m_left.Read(BraskInput.UI.IsScrollLeftPressed) || m_right.Read(BraskInput.UI.IsScrollRightPressed)
        || m_up.Read(BraskInput.UI.IsScrollUpPressed) || m_down.Read(BraskInput.UI.IsScrollDownPressed);

    private void Count(ref Direction direction)
    {
        direction.PreviousPressed = direction.Pressed;
        if (direction.Pressed == 0) direction.Pressed = 1;
        else if (direction.Pressed == 1 && m_pressTime > Scroll_PulseDelay) direction.Pressed = 2;
        else if (direction.Pressed > 1 && m_pressTime > Scroll_PulseDelay + Scroll_PulseTime)
        {
            m_pressTime = Scroll_PulseDelay;
            direction.Pressed++;
        }
    }

    private struct Direction
    {
        public bool IsHeld;
        public int Pressed, PreviousPressed;

        public readonly bool HasPulse => PreviousPressed < Pressed;

        public bool Read(bool isHeld)
        {
            bool hasChanged = isHeld != IsHeld;
            IsHeld = isHeld;
            return hasChanged;
        }

        public void Forget() => Pressed = PreviousPressed = 0;
    }
}
