// A line that the player types. It has the keyboard from a click or submit until Enter, Escape, up, down or another element; no key pressed
// meanwhile reaches the rest of the game.
//   TextField.Keys   what they do there, as in every field of a desktop
//   EditedLine         the text with its caret and what is marked
using System.Numerics;

namespace Engine;

public partial class TextField : Selectable, IClickHandler, ISubmitHandler, IDragHandler
{
    private readonly EditedLine m_line = new();
    private string m_before = "";
    private bool m_isListening;

    public string Text
    {
        get => m_line.Text;
        // Code that only mends letters leaves the caret where the player is writing.
        set => Edit(() => m_line.Set(value, value.Length == Text.Length ? CaretPosition : value.Length));
    }

    /// <summary>In letters from the start of the text.</summary>
    public int CaretPosition => m_line.Caret;

    public bool IsEditing { get; private set; }

    /// <summary>The most letters; 0 for any number.</summary>
    public int Limit { get; set; }

    /// <summary>None: every letter may be typed.</summary>
    public Predicate<char>? Accepts { get; set; }

    /// <summary>What Enter presses. As long as that can't be pressed, the text isn't complete, and the player goes on typing.</summary>
    public Button? MainButton { get; set; }

    /// <summary>Shows the text, or <see cref="Hint"/> while there is none.</summary>
    public Label? Label { get; set; }

    public Label? Hint { get; set; }

    /// <summary>The line between two letters where the next one goes. Its parent is the label.</summary>
    public Box? Caret { get; set; }

    /// <summary>Lies over what is marked. Its parent is the label, too.</summary>
    public Box? Mark { get; set; }

    public event Action<string>? Changed;

    /// <summary>The player has finished: with Enter, or by going elsewhere. Escape brings the old text back and ends without this.</summary>
    public event Action<string>? Ended;

    /// <summary>Escape, where nothing had been typed: the player wants to leave more than the field.</summary>
    public event Action? GivenUp;

    public void OnPointerClick(PointerEvent pointer)
    {
        if (IsEditing) return;
        Begin();
        GoTo(pointer, marks: false);
    }

    public override void OnPointerDown(PointerEvent pointer)
    {
        base.OnPointerDown(pointer);
        if (!IsEditing) return;
        if (pointer.TapCount > 1) Edit(m_line.MarkAll);
        else GoTo(pointer, marks: IsShiftHeld);
    }

    public void OnDrag(PointerEvent pointer)
    {
        if (IsEditing) GoTo(pointer, marks: true);
    }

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
        m_before = Text;
        m_line.GoTo(Text.Length);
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
        if (m_isListening) ReadKeys(World.Input);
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

    private void GoTo(PointerEvent pointer, bool marks)
    {
        if (Label == null) return;
        float x = Label.Box.ToLocal(pointer.Position).X - Label.Box.Area.Min.X;
        Edit(() => m_line.GoTo(m_line.Stops().MinBy(stop => MathF.Abs(Label.CaretAt(stop) - x)), marks));
    }

    /// <summary>Without what may not stand here.</summary>
    private string Accept(string text) => string.Concat(text.Where(letter => !char.IsControl(letter) && Accepts?.Invoke(letter) != false));

    /// <summary>As much as has room.</summary>
    private void Insert(string text)
    {
        int room = Limit > 0 ? Math.Min(Limit - Text.Length + m_line.Marked.Length, text.Length) : text.Length;
        if (room > 0 && room < text.Length && char.IsHighSurrogate(text[room - 1])) room--;
        if (room > 0) m_line.Insert(text[..room]);
    }

    private void Edit(Action change)
    {
        string before = Text;
        change();
        ShowText();
        if (Text != before) Changed?.Invoke(Text);
    }

    private void End(bool isKept)
    {
        if (!IsEditing) return;
        IsEditing = World.Input.IsTyping = false;
        if (!isKept) Edit(() => m_line.Set(m_before, m_before.Length));
        ShowText();
        if (isKept) Ended?.Invoke(Text);
    }

    private void ShowText()
    {
        if (Label != null) Label.Text = Text;
        Hint?.Owner.SetActive(Text.Length == 0 && !IsEditing);
        Caret?.Owner.SetActive(IsEditing);
        Mark?.Owner.SetActive(IsEditing && m_line.HasMark);
        RefreshLook();
        if (!IsEditing || Label == null) return;
        Caret?.AnchoredPosition = new Vector2(Label.CaretAt(CaretPosition), Caret.AnchoredPosition.Y);
        if (Mark == null) return;
        float from = Label.CaretAt(m_line.MarkedFrom), to = Label.CaretAt(m_line.MarkedTo);
        Mark.AnchoredPosition = new((from + to) / 2, Mark.AnchoredPosition.Y);
        Mark.SizeDelta = new(to - from, Mark.SizeDelta.Y);
    }
}
