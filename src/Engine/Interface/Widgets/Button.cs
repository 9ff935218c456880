namespace Engine;

public class Button : Selectable, IClickHandler, ISubmitHandler
{
    /// <summary>Pressed and let go, or pressed by key or gamepad while selected.</summary>
    public event Action? Clicked;

    public virtual void OnPointerClick(PointerEvent pointer)
    {
        SelectByPointer();
        Click();
    }

    public virtual void OnSubmit(InterfaceEvent happening)
    {
        if (!IsUsable) return;
        happening.Use();
        Click();
    }

    /// <summary>As if the player had clicked: nothing happens while it isn't usable.</summary>
    public void Click()
    {
        if (IsUsable) Clicked?.Invoke();
    }
}
