using System.Numerics;
using Engine;

namespace BobbleRally;

internal sealed partial class DebugWidgets
{
    private const int k_scrollBar = int.MinValue;

    private Vector2 m_pointer;
    private float m_grabbedAt;
    private int m_number, m_held = -1, m_typing = -1;

    private void ReadHands() => m_pointer = m_world.Input.Pointer * (m_size.X / m_world.Screen.Size.X);

    // Nothing of it is held any more, wherever the hand let go.
    private void ForgetHands()
    {
        if (!m_world.Input.IsHeld(Key.MouseLeft)) m_held = -1;
    }

    private bool IsPressed(Rect place) => IsPressed(place.Min + new Vector2(0, m_top), place.Size, m_number - 1);

    private bool IsPressed(Vector2 place, Vector2 size) => IsPressed(place, size, -2 - m_buttons.Shown);

    // A press begins and ends on the same control. What has scrolled out of the panel, or lies under its scroll bar, is no longer there.
    private bool IsPressed(Vector2 place, Vector2 size, int number)
    {
        bool isOver = IsEnabled && new Rect(place, size).Contains(m_pointer)
            && (!m_isInPanel || m_pointer.Y > m_top && !(HasScrollBar && m_pointer.X > m_panelSize.X - k_bar));
        if (isOver && m_world.Input.WentDown(Key.MouseLeft)) m_held = number;
        return isOver && m_held == number && m_world.Input.WentUp(Key.MouseLeft);
    }

    /// <summary>How far along, 0 to 1; none when it isn't held.</summary>
    private float? Pull(Rect place)
    {
        IsPressed(place);
        return m_held == m_number - 1 ? Math.Clamp((m_pointer.X - place.Min.X) / place.Width, 0, 1) : null;
    }

    /// <summary>Where the upper end of the scroll bar's handle is pulled to, as a share of the way; none when it isn't held.</summary>
    private float? PullDown(Rect way, Rect handle)
    {
        if (way.Contains(m_pointer) && m_world.Input.WentDown(Key.MouseLeft))
        {
            m_held = k_scrollBar;
            m_grabbedAt = handle.Contains(m_pointer) ? m_pointer.Y - handle.Min.Y : handle.Height / 2;
        }
        return m_held == k_scrollBar ? (m_pointer.Y - m_grabbedAt - way.Min.Y) / way.Height : null;
    }

    // The game sees no keys meanwhile.
    private string Type(string text, int number, bool isPressed)
    {
        var input = m_world.Input;
        if (isPressed)
        {
            m_typing = number;
            input.IsTyping = true;
        }
        if (m_typing != number) return text;
        if (input.WentDownInText(Key.Enter) || input.WentDownInText(Key.Escape))
        {
            m_typing = -1;
            input.IsTyping = false;
        }
        if (input.WentDownInText(Key.Backspace) && text != "") text = text[..^1];
        return text + input.Text;
    }
}
