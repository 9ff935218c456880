using Engine;

namespace BobbleRally;

/// <summary>Whoever drags over the land draws it along, and the wheel leads from world to world.</summary>
internal sealed class MapHand : Component, IDragHandler, IScrollHandler
{
    public UIMapScreen Screen { get; set; } = null!;

    public void OnDrag(PointerEvent pointer) => Screen.Drag(pointer.Move.X, hasEnded: false);

    public void OnEndDrag(PointerEvent pointer) => Screen.Drag(0, hasEnded: true);

    public void OnScroll(PointerEvent pointer)
    {
        if (pointer.Scroll != 0 && ScreenCollection.CanPressButton()) Screen.StepWorld(pointer.Scroll > 0 ? -1 : 1);
    }
}
