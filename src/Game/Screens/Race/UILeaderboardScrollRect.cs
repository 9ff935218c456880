using Engine;

namespace BobbleRally;

/// <summary>The rows of a board, of which only a few have room. Page up and down and the right stick move them, too: the other keys are the screen's.</summary>
public sealed class UILeaderboardScrollRect : UIScrollRect
{
    private const float k_speed = 460, k_deadZone = 0.3f;       // of the rows, a second, with the stick all over

    internal UILeaderboardEntry[] m_entries = [];
    internal Component m_bar = null!;

    /// <summary>So many have room.</summary>
    internal int Room { get; set; }

    /// <summary>The uppermost that is seen.</summary>
    internal int First => (int)MathF.Round(Content.AnchoredPosition.Y / BoardRow.Pitch);

    /// <summary>How many there are now.</summary>
    public void Fit(int rows)
    {
        Content.SizeDelta = Content.SizeDelta with { Y = rows * BoardRow.Pitch };
        ScrollsAlong = rows > Room;
        m_bar.Switch(ScrollsAlong);
    }

    /// <summary>At once, with its neighbours on both sides as far as there are any.</summary>
    public void SetAnchoredPositionByIndex(int index)
    {
        StopMovement();
        int last = (int)MathF.Round(Content.SizeDelta.Y / BoardRow.Pitch) - Room;
        Content.AnchoredPosition = Content.AnchoredPosition with { Y = Math.Clamp(index - (Room - 1) / 2, 0, Math.Max(last, 0)) * BoardRow.Pitch };
    }

    protected override void OnFrame()
    {
        if (!ScrollsAlong || Owner.FindAbove<ScreenBase>() != Game.ScreenManager.FocusedScreen) return;
        var input = World.Input;
        if (input.WentDown(Key.PageUp)) ShowRow(First - Room + 1);
        if (input.WentDown(Key.PageDown)) ShowRow(First + 2 * Room - 2);
        float tilt = input.Pad(PadAxis.RightY);
        if (MathF.Abs(tilt) > k_deadZone) Velocity = new(0, -tilt * k_speed);
    }

    private void ShowRow(int index) => Reveal(m_entries[Math.Clamp(index, 0, m_entries.Length - 1)].Owner.Require<Box>());
}
