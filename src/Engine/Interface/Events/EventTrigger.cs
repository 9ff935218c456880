namespace Engine;

/// <summary>What an <see cref="EventTrigger"/> can tell of.</summary>
public enum EventTriggerType { PointerEnter, PointerExit, PointerDown, PointerUp, PointerClick, Select, Deselect, Move, Submit, Cancel }

/// <summary>
/// Callbacks for what happens to an element, where a component of its own would be too much. It belongs beside what the player
/// presses: within a button, it would take the click away from it.
/// </summary>
public sealed class EventTrigger : Component, IHoverHandler, IPressHandler, IClickHandler, ISelectionHandler, IMoveHandler, ISubmitHandler, ICancelHandler
{
    public List<Entry> Triggers { get; } = [];

    public void OnPointerEnter(PointerEvent pointer) => Tell(EventTriggerType.PointerEnter, pointer);
    public void OnPointerExit(PointerEvent pointer) => Tell(EventTriggerType.PointerExit, pointer);
    public void OnPointerDown(PointerEvent pointer) => Tell(EventTriggerType.PointerDown, pointer);
    public void OnPointerUp(PointerEvent pointer) => Tell(EventTriggerType.PointerUp, pointer);
    public void OnPointerClick(PointerEvent pointer) => Tell(EventTriggerType.PointerClick, pointer);
    public void OnSelect(InterfaceEvent happening) => Tell(EventTriggerType.Select, happening);
    public void OnDeselect(InterfaceEvent happening) => Tell(EventTriggerType.Deselect, happening);
    public void OnMove(MoveEvent move) => Tell(EventTriggerType.Move, move);
    public void OnSubmit(InterfaceEvent happening) => Tell(EventTriggerType.Submit, happening);
    public void OnCancel(InterfaceEvent happening) => Tell(EventTriggerType.Cancel, happening);

    private void Tell(EventTriggerType type, InterfaceEvent happening)
    {
        foreach (var entry in Triggers)
            if (entry.Type == type) entry.Callback(happening);
    }

    public sealed record Entry(EventTriggerType Type, Action<InterfaceEvent> Callback);
}
