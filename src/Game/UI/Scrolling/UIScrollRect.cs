using Engine;

namespace BobbleRally;

/// <summary>A scroll view with events for the beginning and end of a drag.</summary>
public class UIScrollRect : ScrollView
{
    public event Action? DragBegan;
    public event Action? DragEnded;

    public override void OnBeginDrag(PointerEvent pointer)
    {
        DragBegan?.Invoke();
        base.OnBeginDrag(pointer);
    }

    public override void OnEndDrag(PointerEvent pointer)
    {
        DragEnded?.Invoke();
        base.OnEndDrag(pointer);
    }
}
