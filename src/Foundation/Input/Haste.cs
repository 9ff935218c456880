using Engine;

namespace BobbleRally;

/// <summary>
/// A press is over once it has changed the screen or answered a popup. A player who presses twice meant what was there, so for a
/// moment no device presses anything on what has come up. Directions and pedals are heard all the time.
/// </summary>
public sealed class Haste
{
    private const double k_seconds = 0.35;

    private double m_lastPress = double.NegativeInfinity, m_end = double.NegativeInfinity, m_focusEnd = double.NegativeInfinity;

    public static bool IsOn => Now < Here.m_end;

    /// <summary>The focus is where the press has led it, so a second one would press something else. A pointer is where it was.</summary>
    public static bool HasFocusMoved => Now < Here.m_focusEnd;

    private static Haste Here => World.Current.Own<Haste>();
    private static double Now => World.Current.Time.RealNow;

    /// <summary>A key went down, or a click has ended. What it leads to may come a little later.</summary>
    public static void NotePress() => Here.m_lastPress = Now;

    /// <summary>Another screen or popup is on top now.</summary>
    public static void NoteChange() => Here.m_end = Here.m_lastPress + k_seconds;

    /// <summary>The focus has moved, and not by the player's directions.</summary>
    public static void NoteFocus() => Here.m_focusEnd = Here.m_lastPress + k_seconds;
}
