/*
 * Answers the menus' questions for one device from keys and axes that are set from outside.
 * Presses are true when a key goes down, held keys and directions for as long as they last. The
 * four directions differ only in what they hand to IsScrolled. Haste isn't considered here,
 * because BraskInput applies it to the presses of all devices together.
 */
using Engine;

namespace BobbleRally;

/// <summary>The keys and axes of one device that work the menus.</summary>
public sealed class BraskInputProvider_UI : BraskInputProvider, IBraskInputProvider_UI
{
    public Key AcceptKeyCode { get; set; }
    public Key SelectKeyCode { get; set; }
    public Key CancelKeyCode { get; set; }
    public Key QuickStartKeyCode { get; set; }
    public Key PauseKeyCode { get; set; }
    public Key BackKeyCode { get; set; }
    public Key ScrollLeftKeyCode { get; set; }
    public Key ScrollRightKeyCode { get; set; }
    public Key ScrollUpKeyCode { get; set; }
    public Key ScrollDownKeyCode { get; set; }
    /// <summary>
    /// An empty name means that the device has no such axis, and only the keys scroll.
    /// </summary>
    public string AnalogScroll_VerticalAxisName { get; set; } = "";
    public string AnalogScroll_HorizontalAxisName { get; set; } = "";

    /// <summary>From here on the axis counts as pressed.</summary>
    public float AnalogScroll_MinimumValue { get; set; }
    /// <summary>
    /// Swaps up and down on the axis; the keys stay as they are.
    /// </summary>
    public bool AnalogScroll_InvertVerticalAxis { get; set; }
    public bool AnalogScroll_InvertHorizontalAxis { get; set; }

    public bool WasAcceptPressed() => World.Input.WentDown(AcceptKeyCode);
    public bool WasSelectPressed() => World.Input.WentDown(SelectKeyCode);
    public bool WasCancelPressed() => World.Input.WentDown(CancelKeyCode);
    public bool WasQuickStartPressed() => World.Input.WentDown(QuickStartKeyCode);
    public bool WasPausePressed() => World.Input.WentDown(PauseKeyCode);
    public bool WasBackPressed() => World.Input.WentDown(BackKeyCode);
    /// <summary>
    /// Either key is enough here, though their presses are asked for separately.
    /// </summary>
    public bool IsAcceptHeld() => World.Input.IsHeld(AcceptKeyCode) || World.Input.IsHeld(SelectKeyCode);

    /// <summary>
    /// Left is the negative half unless inverted, so the flag itself serves as "positive". With a
    /// minimum of 0.5, an axis at -0.8 is left; inverted, the same push is right.
    /// </summary>
    public bool IsScrollLeftPressed() =>
        IsScrolled(AnalogScroll_HorizontalAxisName, AnalogScroll_InvertHorizontalAxis, ScrollLeftKeyCode);

    public bool IsScrollRightPressed() =>
        IsScrolled(AnalogScroll_HorizontalAxisName, !AnalogScroll_InvertHorizontalAxis, ScrollRightKeyCode);

    /// <summary>
    /// Up is the positive half unless inverted, so here the flag is negated, and for down it isn't.
    /// </summary>
    public bool IsScrollUpPressed() =>
        IsScrolled(AnalogScroll_VerticalAxisName, !AnalogScroll_InvertVerticalAxis, ScrollUpKeyCode);

    public bool IsScrollDownPressed() =>
        IsScrolled(AnalogScroll_VerticalAxisName, AnalogScroll_InvertVerticalAxis, ScrollDownKeyCode);

    /// <summary>
    /// The key alone suffices, whatever the axis says. Without a name the axis isn't read at all.
    /// The comparison is strict: at a minimum of 0.5, exactly 0.5 doesn't scroll yet.
    /// </summary>
    private bool IsScrolled(string axis, bool positive, Key key) =>
        World.Input.IsHeld(key) || axis.Length > 0 && (positive ? 1 : -1) * World.Input.Axis(axis) > AnalogScroll_MinimumValue;
}
