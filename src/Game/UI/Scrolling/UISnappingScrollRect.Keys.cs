using Engine;

namespace BobbleRally;

// Keys and gamepad, while the strip has the focus: one item for each press, and the accept key clicks it.
public sealed partial class UISnappingScrollRect
{
    private bool m_allowScroll = true, m_allowSelection = true, m_waitFrameBeforeAllowingSelection;

    /// <summary>Whether the accept key clicks the selected item. The press that allows it doesn't count yet.</summary>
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
        // The next step needs all keys released first, and the stick let go.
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
