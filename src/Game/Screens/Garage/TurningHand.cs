using Engine;

namespace BobbleRally;

/// <summary>Whoever drags over the room turns the table with it.</summary>
internal sealed class TurningHand : Component, IDragHandler
{
    private const float k_degrees = 0.4f;       // for a unit of the canvas

    /// <summary>By so many degrees.</summary>
    public Action<float> Turn { get; set; } = null!;

    public void OnDrag(PointerEvent pointer) => Turn(-pointer.Move.X * k_degrees);
}
