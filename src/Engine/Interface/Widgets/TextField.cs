using System.Globalization;
using System.Numerics;

namespace Engine;

/// <summary>
/// A line that the player types. It has the keyboard from a click or submit until Enter, Escape, up, down or another element; no key
/// pressed meanwhile reaches the rest of the game.
/// </summary>
public class TextField : Selectable, IClickHandler, ISubmitHandler
{
    // There is nothing above or below a line: who goes there has finished.
    private static readonly Key[] s_ends = [Key.Enter, Key.PadA, Key.Down, Key.Up, Key.PadDown, Key.PadUp];

    private string m_text = "";
    private string m_before = "";
    private bool m_isListening;
    private KeyRepeat m_keys;

    public string Text
    {
        get => m_text;
        set => Change(value, value.Length);
    }

    /// <summary>In letters from the start of the text.</summary>
    public int CaretPosition { get; private set; }

    public bool IsEditing { get; private set; }

    /// <summary>The most letters; 0 for any number.</summary>
    public int Limit { get; set; }

    /// <summary>None: every letter may be typed.</summary>
    public Predicate<char>? Accepts { get; set; }

    /// <summary>Shows the text, or <see cref="Hint"/> while there is none.</summary>
    public Label? Label { get; set; }

    public Label? Hint { get; set; }

    /// <summary>The line between two letters where the next one goes. Its parent is the label.</summary>
    public Box? Caret { get; set; }

    public event Action<string>? Changed;

    /// <summary>The player has finished: with Enter, or by going elsewhere. Escape brings the old text back and ends without this.</summary>
    public event Action<string>? Ended;

    /// <summary>With Enter, so the player wants to go on. Comes after <see cref="Ended"/>.</summary>
    public event Action? Submitted;

    public void OnPointerClick(PointerEvent pointer) => Begin();

    public void OnSubmit(InterfaceEvent happening)
    {
        happening.Use();
        Begin();
    }

    public override void OnDeselect(InterfaceEvent happening)
    {
        End(isKept: true);
        base.OnDeselect(happening);
    }

    public void Begin()
    {
        if (!IsUsable || IsEditing) return;
        Select();
        IsEditing = true;
        m_isListening = false;
        m_before = m_text;
        CaretPosition = m_text.Length;
        World.Input.IsTyping = true;
        ShowText();
    }

    public override void OnSelectedFrame(InterfaceEvent happening)
    {
        if (!IsEditing) return;
        if (World.Input.WentDown(Key.MouseLeft) && State != SelectableState.Pressed)
        {
            End(isKept: true);
            return;
        }
        happening.Use();
        // The key that began it isn't text yet.
        if (m_isListening) Type();
        m_isListening = true;
    }

    protected override bool IsMarked => IsEditing || base.IsMarked;

    protected override void OnEnabled()
    {
        base.OnEnabled();
        ShowText();
    }

    protected override void OnDisabled()
    {
        End(isKept: true);
        base.OnDisabled();
    }

    private void Type()
    {
        var input = World.Input;
        foreach (var letter in input.Text.EnumerateRunes()) Insert(letter.ToString());
        if (m_keys.IsPressed(input, Key.Backspace)) Delete(LetterBefore(), CaretPosition);
        if (m_keys.IsPressed(input, Key.Delete)) Delete(CaretPosition, LetterAfter());
        if (m_keys.IsPressed(input, Key.Left)) PlaceCaret(LetterBefore());
        if (m_keys.IsPressed(input, Key.Right)) PlaceCaret(LetterAfter());
        if (input.WentDownInText(Key.Home)) PlaceCaret(0);
        if (input.WentDownInText(Key.End)) PlaceCaret(m_text.Length);
        if (input.WentDownInText(Key.Escape) || input.WentDown(Key.PadB)) End(isKept: false);
        else if (s_ends.Any(input.WentDownInText)) End(isKept: true);
        if (!IsEditing && (input.WentDownInText(Key.Enter) || input.WentDown(Key.PadA))) Submitted?.Invoke();
    }

    private void Insert(string letter)
    {
        if (char.IsControl(letter[0]) || Limit > 0 && m_text.Length + letter.Length > Limit || Accepts?.Invoke(letter[0]) == false) return;
        Change(m_text.Insert(CaretPosition, letter), CaretPosition + letter.Length);
    }

    private void Delete(int from, int to)
    {
        if (from < to) Change(m_text.Remove(from, to - from), from);
    }

    private void Change(string text, int caret)
    {
        CaretPosition = Math.Clamp(caret, 0, text.Length);
        if (text == m_text) return;
        m_text = text;
        ShowText();
        Changed?.Invoke(text);
    }

    private void PlaceCaret(int caret)
    {
        CaretPosition = caret;
        ShowText();
    }

    private void End(bool isKept)
    {
        if (!IsEditing) return;
        IsEditing = World.Input.IsTyping = false;
        if (!isKept) Change(m_before, m_before.Length);
        ShowText();
        if (isKept) Ended?.Invoke(m_text);
    }

    private void ShowText()
    {
        if (Label != null) Label.Text = m_text;
        Hint?.Owner.SetActive(m_text.Length == 0 && !IsEditing);
        Caret?.Owner.SetActive(IsEditing);
        RefreshLook();
        if (IsEditing && Caret != null && Label != null)
            Caret.AnchoredPosition = new Vector2(Label.CaretAt(CaretPosition), Caret.AnchoredPosition.Y);
    }

    // A letter may take several chars: an accent of its own, an emoji.
    private int LetterAfter() => CaretPosition + StringInfo.GetNextTextElementLength(m_text, CaretPosition);

    private int LetterBefore()
    {
        int before = 0;
        for (int next = 0; next < CaretPosition; next += StringInfo.GetNextTextElementLength(m_text, next)) before = next;
        return before;
    }
}
