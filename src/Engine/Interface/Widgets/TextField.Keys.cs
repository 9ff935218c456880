/*
 * Turns the keys of a frame into changes of the line, for as long as the field is being edited.
 * OnSelectedFrame calls ReadKeys, which runs typed text, commands, moves and deletions on m_line
 * in that order, inside one Edit, so together they raise Changed once at most. Only then does it
 * look for a key that ends the editing, so Ended gets the text with this frame's letters in it.
 */
namespace Engine;

public partial class TextField
{
    // There is nothing above or below a line: a player who goes there has finished.
    private static readonly Key[] s_ends = [Key.Enter, Key.PadA, Key.Down, Key.Up, Key.PadDown, Key.PadUp];

    private KeyRepeat m_keys;

    private bool IsShiftHeld => IsHeld(Key.LeftShift, Key.RightShift);

    /// <summary>On a Mac, Command does what Control does elsewhere. With Alt, Control types letters on many keyboards.</summary>
    private bool IsCommandHeld => (IsHeld(Key.LeftControl, Key.RightControl) || IsHeld(Key.LeftSuper, Key.RightSuper)) && !IsHeld(Key.LeftAlt, Key.RightAlt);

    private bool IsHeld(Key left, Key right) => World.Input.IsHeldInText(left) || World.Input.IsHeldInText(right);

    private void ReadKeys(Input input)
    {
        Edit(() =>
        {
            Insert(Accept(input.Text));
            if (IsCommandHeld) ReadCommands(input);
            ReadMoves(input);
            ReadDeletions(input);
        });
        // Enter is also in s_ends, so the button has to be asked first, or it would never be
        // pressed.
        if (input.WentDownInText(Key.Escape) || input.WentDown(Key.PadB)) GiveUp();
        else if (MainButton != null && (input.WentDownInText(Key.Enter) || input.WentDown(Key.PadA))) PressMainButton(MainButton);
        else if (s_ends.Any(input.WentDownInText)) End(isKept: true);
    }

    private void GiveUp()
    {
        // Compared before End, which puts m_before back and would make the two equal.
        bool isUntouched = Text == m_before;
        End(isKept: false);
        if (isUntouched) GivenUp?.Invoke();
    }

    private void PressMainButton(Button button)
    {
        // Editing goes on, and Enter has no effect.
        if (!button.IsUsable) return;
        End(isKept: true);
        button.Click();
    }

    private void ReadCommands(Input input)
    {
        if (input.WentDownInText(Key.A)) m_line.MarkAll();
        if (input.WentDownInText(Key.C) || input.WentDownInText(Key.Insert)) Copy();
        if (input.WentDownInText(Key.X)) Cut();
        if (input.WentDownInText(Key.V)) Paste();
    }

    private void ReadMoves(Input input)
    {
        bool marks = IsShiftHeld, byWord = IsHeld(Key.LeftControl, Key.RightControl) || IsHeld(Key.LeftAlt, Key.RightAlt),
            toEnd = IsHeld(Key.LeftSuper, Key.RightSuper);
        // With letters 1 to 3 marked and no Shift, Left goes to 1, wherever the caret is. Super
        // comes before both this and the step by word.
        if (m_keys.IsPressed(input, Key.Left)) m_line.GoTo(toEnd ? 0 : m_line.HasMark && !marks ? m_line.MarkedFrom : m_line.Previous(byWord), marks);
        if (m_keys.IsPressed(input, Key.Right)) m_line.GoTo(toEnd ? Text.Length : m_line.HasMark && !marks ? m_line.MarkedTo : m_line.Next(byWord), marks);
        if (input.WentDownInText(Key.Home)) m_line.GoTo(0, marks);
        if (input.WentDownInText(Key.End)) m_line.GoTo(Text.Length, marks);
        if (marks && input.WentDownInText(Key.Insert)) Paste();
    }

    private void ReadDeletions(Input input)
    {
        bool byWord = IsHeld(Key.LeftControl, Key.RightControl) || IsHeld(Key.LeftAlt, Key.RightAlt);
        if (m_keys.IsPressed(input, Key.Backspace)) m_line.Delete(m_line.Previous(byWord));
        if (!m_keys.IsPressed(input, Key.Delete)) return;
        // Shift+Delete with nothing marked removes nothing.
        if (IsShiftHeld) Cut();
        else m_line.Delete(m_line.Next(byWord));
    }

    // A whole code takes the place of the one that was there.
    private void Paste()
    {
        string text = Accept(World.Screen.Paste());
        // With a limit of 6, pasting 8 letters replaces the whole text with the first 6, while 3
        // letters go in at the caret as far as there is room.
        if (Limit > 0 && text.Length >= Limit) m_line.MarkAll();
        Insert(text);
    }

    private void Copy()
    {
        if (m_line.HasMark) World.Screen.Copy(m_line.Marked);
    }

    private void Cut()
    {
        // Must come first: the insertion replaces what is marked.
        Copy();
        if (m_line.HasMark) m_line.Insert("");
    }
}
