using Engine;

namespace BobbleRally;

// Control by keys and gamepad while the strip has the focus: each press moves it by one item, and the accept key clicks the selected one.
public sealed partial class UISnappingScrollRect
{
    private bool m_allowScroll = true, m_allowSelection = true, m_waitFrameBeforeAllowingSelection;

    /// <summary>Whether the accept key clicks the selected item. If this is switched on by a key press, that press doesn't count.</summary>
    public bool AllowSelection
    {
        get => m_allowSelection;
        set
        {
            m_allowSelection = value;
            m_waitFrameBeforeAllowingSelection |= value;
        }
    }

    public event Action? ChildClicked;

    protected override void OnFrame()
    {
        if (!IsSelected) return;
        // All keys and the stick must be released before the next step.
        if (!m_allowScroll) m_allowScroll = !World.Input.IsAnyHeld && !BraskInput.UI.IsScrollLeftPressed && !BraskInput.UI.IsScrollRightPressed;
        else if (IsInteractable) ReadKeys();
        m_waitFrameBeforeAllowingSelection = false;
    }

    private void ReadKeys()
    {
        if (m_allowSelection && !m_waitFrameBeforeAllowingSelection && BraskInput.UI.WasAcceptPressed) ChildClicked?.Invoke();
        else if (BraskInput.UI.IsScrollRightPressed) Step(SelectPreviousChild);
        else if (BraskInput.UI.IsScrollLeftPressed) Step(SelectNextChild);
    }

    private void Step(Action<SceneObject?> select)
    {
        select(m_selectedChild?.Owner);
        m_allowScroll = false;
    }
}
