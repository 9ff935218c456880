using Engine;

namespace BobbleRally;

/// <summary>
/// The rows of a leaderboard, of which only a few are visible. They can also be scrolled with page up, page down and the right
/// stick, as the other keys move the focus. However they are moved, they come to rest where no row is cut off.
/// </summary>
public sealed class UILeaderboardScrollRect : UIScrollRect
{
    private const float k_speed = 460, k_deadZone = 0.3f;       // speed in canvas units per second, with the stick pushed all the way
    private const float k_slow = 100, k_pause = 0.15f;          // a touchpad sends many small turns of the wheel, with less than these seconds between them

    internal Component m_bar = null!;

    private bool m_isAtRest = true;
    private double m_lastPush;

    /// <summary>The number of visible rows.</summary>
    internal int Room { get; set; }

    /// <summary>The index of the first visible row.</summary>
    internal int First => (int)MathF.Round(Content.AnchoredPosition.Y / BoardRow.Pitch);

    /// <summary>Adapts the content to the number of rows.</summary>
    public void Fit(int rows)
    {
        Content.SizeDelta = Content.SizeDelta with { Y = rows * BoardRow.Pitch };
        ScrollsAlong = rows > Room;
        m_bar.Switch(ScrollsAlong);
    }

    /// <summary>Scrolls to the row without animation, so that its neighbours on both sides are visible, too, if possible.</summary>
    public void SetAnchoredPositionByIndex(int index)
    {
        StopMovement();
        int last = (int)MathF.Round(Content.SizeDelta.Y / BoardRow.Pitch) - Room;
        Content.AnchoredPosition = Content.AnchoredPosition with { Y = Math.Clamp(index - (Room - 1) / 2, 0, Math.Max(last, 0)) * BoardRow.Pitch };
    }

    public override void OnScroll(PointerEvent pointer)
    {
        base.OnScroll(pointer);
        NotePush();
    }

    protected override void OnFrame()
    {
        if (!ScrollsAlong || Owner.FindAbove<ScreenBase>() != Game.ScreenManager.FocusedScreen) return;
        var input = World.Input;
        if (input.WentDown(Key.PageUp)) GlideTo(First - Room + 1);
        if (input.WentDown(Key.PageDown)) GlideTo(First + Room - 1);
        float tilt = input.Pad(PadAxis.RightY);
        if (MathF.Abs(tilt) > k_deadZone) Velocity = new(0, -tilt * k_speed);
        if (IsDragging || MathF.Abs(tilt) > k_deadZone) NotePush();
        else if (!m_isAtRest && MathF.Abs(Velocity.Y) < k_slow && Time.RealNow > m_lastPush + k_pause) GlideTo(First);
    }

    private void NotePush()
    {
        m_isAtRest = false;
        m_lastPush = Time.RealNow;
    }

    private void GlideTo(int row)
    {
        GlideBy(new(0, row * BoardRow.Pitch - Content.AnchoredPosition.Y));
        m_isAtRest = true;
    }
}
