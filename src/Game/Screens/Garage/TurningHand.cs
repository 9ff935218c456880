using Engine;

namespace BobbleRally;

/// <summary>Whoever drags over the room turns the table with it.</summary>
internal sealed class TurningHand : Component, IDragHandler
{
    private const float k_degrees = 0.4f;       // for a unit of the canvas

    public UIVehicleScreen Screen { get; set; } = null!;

    public void OnDrag(PointerEvent pointer) => Screen.TurnTable(-pointer.Move.X * k_degrees);
}
