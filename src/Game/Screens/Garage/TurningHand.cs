using Engine;

namespace BobbleRally;

/// <summary>Turns the table when the player drags over the room.</summary>
internal sealed class TurningHand : Component, IDragHandler
{
    private const float k_degrees = 0.4f;       // for a unit of the canvas

    /// <summary>Called with the degrees.</summary>
    public Action<float> Turn { get; set; } = null!;

    public void OnDrag(PointerEvent pointer) => Turn(-pointer.Move.X * k_degrees);
}
