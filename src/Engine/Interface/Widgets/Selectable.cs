namespace Engine;

/// <summary>What pointer, keys and gamepad can act on: the base of buttons, toggles, sliders and fields.</summary>
public class Selectable : Widget, IHoverHandler, IPressHandler, ISelectionHandler, IMoveHandler
{
    private bool m_isHovered, m_isPressed;
    private long m_selectedIn = -1;

    public bool IsInteractable
    {
        get;
        set
        {
            field = value;
            RefreshLook();
        }
    } = true;

    /// <summary>Interactable, and so are all groups above it; on an active object.</summary>
    public bool IsUsable => IsRunning && IsInteractable && AllowedByGroups();

    public Navigation Navigation { get; set; } = new(NavigationMode.Automatic);

    /// <summary>
    /// A held direction stops at the end of a region: whoever wants to enter the next one presses again. None: it is open to all sides.
    /// </summary>
    public object? Region { get; set; }

    public Transition Transition { get; set; }

    /// <summary>What is tinted, or gets another sprite. None: the first graphic on the same object.</summary>
    public Graphic? Target { get; set; }

    public StateTints Tints { get; set; } = StateTints.Default;
    public StateSprites Sprites { get; set; } = new();
    public StateTriggers Triggers { get; set; } = new();

    public SelectableState State { get; private set; }

    /// <summary>The state it has now.</summary>
    public event Action<SelectableState>? StateChanged;

    /// <summary>It has the keys and the gamepad now.</summary>
    public event Action? Selected;

    public bool IsSelected => EventSystem.Current?.Selected == Owner;

    /// <summary>In this very frame: a key that presses it now has only come here, from where the mouse points.</summary>
    public bool WasJustSelected => IsSelected && m_selectedIn == World.Time.Frame;

    /// <summary>Gives it the keys and the gamepad.</summary>
    public void Select() => EventSystem.Current?.Select(Owner);

    public virtual void OnPointerEnter(PointerEvent pointer) => Show(ref m_isHovered, true);

    public virtual void OnPointerExit(PointerEvent pointer) => Show(ref m_isHovered, false);

    public virtual void OnPointerDown(PointerEvent pointer)
    {
        // What can be clicked waits for the click: a drag that begins on it chooses nothing.
        if (this is not IClickHandler) SelectByPointer();
        Show(ref m_isPressed, true);
    }

    public virtual void OnPointerUp(PointerEvent pointer) => Show(ref m_isPressed, false);

    public virtual void OnSelect(InterfaceEvent happening)
    {
        m_selectedIn = World.Time.Frame;
        RefreshLook();
        Selected?.Invoke();
        if (EventSystem.Current is { ShowsSelection: true } && Owner.FindAbove<ScrollView>() is { FollowsSelection: true } list) list.Reveal(Box);
    }

    public virtual void OnDeselect(InterfaceEvent happening) => RefreshLook();
    public virtual void OnSelectedFrame(InterfaceEvent happening) { }

    public virtual void OnMove(MoveEvent move)
    {
        if (FindNeighbour(move.Direction) is not { } neighbour) return;
        if (move.IsRepeated && Region != null && neighbour.Region != null && neighbour.Region != Region) return;
        neighbour.Select();
        move.Use();
    }

    /// <summary>Where a press of this direction leads; none when there is nothing usable. A link comes before the search for the nearest.</summary>
    public Selectable? FindNeighbour(MoveDirection direction)
    {
        if (Navigation.Mode == NavigationMode.None) return null;
        if (Navigation.To(direction) is { IsUsable: true } linked) return linked;
        return Navigation.Mode == NavigationMode.Automatic ? NavigationSearch.FindNearest(this, direction) : null;
    }

    /// <summary>After a change that it can't notice by itself.</summary>
    public void RefreshLook()
    {
        var state = FindState();
        if (state == State) return;
        State = state;
        ShowState(state);
        StateChanged?.Invoke(state);
    }

    /// <summary>It looks as if the pointer were over it.</summary>
    protected virtual bool IsMarked => ShowsSelection && IsSelected;

    protected void SelectByPointer()
    {
        if (IsUsable && Navigation.Mode != NavigationMode.None) Select();
    }

    protected override void OnEnabled() => RefreshLook();

    protected override void OnDisabled()
    {
        m_isHovered = m_isPressed = false;
        if (IsSelected) EventSystem.Current!.Select(null);
        RefreshLook();
    }

    protected virtual void ShowState(SelectableState state)
    {
        var target = Target ?? Owner.Get<Graphic>();
        if (Transition == Transition.Tint && target != null) target.StateTint = Tints.Of(state);
        if (Transition == Transition.Sprite && target is Picture picture) picture.StateSprite = Sprites.Of(state);
        if (Transition == Transition.Animation && Owner.Get<Animator>() is { } animator) Trigger(animator, Triggers.Of(state));
    }

    // A trigger that is still waiting would lead away again from the state that follows.
    private void Trigger(Animator animator, string name)
    {
        foreach (string other in (ReadOnlySpan<string>)[Triggers.Normal, Triggers.Highlighted, Triggers.Pressed, Triggers.Disabled])
            if (other != name && animator.HasParameter(other)) animator.ResetTrigger(other);
        if (animator.HasParameter(name)) animator.SetTrigger(name);
    }

    private void Show(ref bool flag, bool value)
    {
        flag = value;
        RefreshLook();
    }

    private SelectableState FindState()
    {
        if (!IsUsable) return SelectableState.Disabled;
        if (m_isPressed) return SelectableState.Pressed;
        return m_isHovered && !ShowsSelection || IsMarked ? SelectableState.Highlighted : SelectableState.Normal;
    }

    // Keys and pointer never mark two elements at once.
    private static bool ShowsSelection => EventSystem.Current is { ShowsSelection: true };

    private bool AllowedByGroups()
    {
        for (var above = Owner; above != null; above = above.Parent)
            if (above.Get<Group>() is { IsInteractable: false, IsRunning: true }) return false;
        return true;
    }
}
