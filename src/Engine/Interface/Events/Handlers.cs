// What a component implements to be told. An event goes to the element it concerns, or to the nearest one above that has a
// component for it.
namespace Engine;

public interface IHoverHandler
{
    void OnPointerEnter(PointerEvent pointer) { }
    void OnPointerExit(PointerEvent pointer) { }
}

public interface IPressHandler
{
    void OnPointerDown(PointerEvent pointer) { }

    /// <summary>Wherever the pointer is by then.</summary>
    void OnPointerUp(PointerEvent pointer) { }
}

/// <summary>Pressed and let go on the same element.</summary>
public interface IClickHandler
{
    void OnPointerClick(PointerEvent pointer);
}

public interface IDragHandler
{
    /// <summary>Pressed where a drag would concern it. Whether one follows is open.</summary>
    void OnGrab(PointerEvent pointer) { }
    void OnBeginDrag(PointerEvent pointer) { }
    void OnDrag(PointerEvent pointer) { }
    void OnEndDrag(PointerEvent pointer) { }
}

public interface IScrollHandler
{
    void OnScroll(PointerEvent pointer);
}

/// <summary>The selected element is the one that keys and gamepad act on.</summary>
public interface ISelectionHandler
{
    void OnSelect(InterfaceEvent happening) { }
    void OnDeselect(InterfaceEvent happening) { }

    /// <summary>In each frame while selected, before keys move or press anything: using the event keeps them from it.</summary>
    void OnSelectedFrame(InterfaceEvent happening) { }
}

public interface IMoveHandler
{
    void OnMove(MoveEvent move);
}

public interface ISubmitHandler
{
    void OnSubmit(InterfaceEvent happening);
}

public interface ICancelHandler
{
    void OnCancel(InterfaceEvent happening);
}

/// <summary>For components with layouts on their own object or below.</summary>
public interface ILayoutHandler
{
    /// <summary>All sizes and places are right until something changes again.</summary>
    void OnLayoutFinished();
}
