using Engine;

namespace BobbleRally;

/// <summary>Lets the player drag the land, and change the world with the mouse's wheel.</summary>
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
