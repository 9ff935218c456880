using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>Shows the state of a button. It sinks when it is pressed, has a rim when it is in focus, and is a calm blue-grey when it can't be pressed.</summary>
public sealed class ButtonLook : Component
{
    private const float k_pressed = 0.94f, k_focused = 1.04f;

    private Selectable? m_selectable;
    private PanelStyle m_style = Styles.Blue;
    private Box? m_content;

    public Panel Face { get; private set; } = null!;

    /// <summary>The button's text. Its outline takes the colour of the button.</summary>
    public Label? Caption { get; internal set; }

    /// <summary>The style of toggles that are on. If it is null, they look the same then.</summary>
    public PanelStyle? StyleWhenOn { get; set; }

    /// <summary>If it is null, the button is grey.</summary>
    public PanelStyle? StyleWhenDisabled { get; set; }

    /// <summary>Can be changed, for instance when there is nothing left to buy.</summary>
    public PanelStyle Style
    {
        get => m_style;
        set
        {
            m_style = value;
            ShowState();
        }
    }

    internal void Dress(Selectable selectable, Panel face, PanelStyle style)
    {
        m_selectable = selectable;
        Face = face;
        m_style = style;
        selectable.StateChanged += Change;
        if (selectable is Toggle toggle) toggle.Changed += _ => ShowState();
        ShowState();
    }

    /// <summary>Places the content on the face, above the lip.</summary>
    internal void Hold(Box content)
    {
        m_content = content;
        PlaceContent(m_style);
    }

    protected override void OnEnabled() => ShowState();

    private void ShowState() => Show(m_selectable?.State ?? SelectableState.Normal);

    private void Change(SelectableState state)
    {
        Show(state);
        if (!IsRunning) return;
        float scale = state switch { SelectableState.Pressed => k_pressed, SelectableState.Highlighted => k_focused, _ => 1 };
        if (state == SelectableState.Pressed) Face.ScaleTo(scale, 0.06f, Ease.QuadOut);
        else Face.ScaleTo(scale, 0.22f, Ease.BackOut);
    }

    internal void Show(SelectableState state)
    {
        if (m_selectable == null) return;
        bool isOn = m_selectable is Toggle { IsOn: true };
        var style = isOn ? StyleWhenOn ?? m_style : m_style;
        style = state switch
        {
            SelectableState.Pressed => style.Pressed,
            SelectableState.Highlighted => style.Focused,
            SelectableState.Disabled => StyleWhenDisabled ?? style.Disabled,
            _ => style,
        };
        Face.Style = style;
        if (Caption != null) Caption.Style = Styles.On(style);
        PlaceContent(style);
    }

    // The face includes its border, but not the lip below. The content is centred on the face.
    private void PlaceContent(PanelStyle style)
    {
        if (m_content is not { } content) return;
        content.AnchorMin = Vector2.Zero;
        content.AnchorMax = Vector2.One;
        content.SizeDelta = new Vector2(0, -style.Lip);
        float sunk = m_style.Lip - style.Lip;
        content.AnchoredPosition = new Vector2(0, (style.Lip - sunk) / 2);
    }
}

/// <summary>Slides the knob of a switch to its side.</summary>
public sealed class SwitchLook : Component
{
    public Box Knob { get; set; } = null!;

    protected override void OnStarted()
    {
        var toggle = Owner.Require<Toggle>();
        toggle.Changed += isOn => Slide(isOn, 0.18f);
        Slide(toggle.IsOn, 0);
    }

    private void Slide(bool isOn, float seconds)
    {
        float way = Owner.Require<Box>().Size.X - Knob.Size.X - 8;
        Knob.MoveTo(new Vector2(4 + Knob.Size.X / 2 + (isOn ? way : 0), 0), seconds, Ease.CubicOut);
    }
}
