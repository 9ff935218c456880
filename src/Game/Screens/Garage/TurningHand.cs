using Engine;

namespace BobbleRally;

/// <summary>Turns the table when the player drags over the room.</summary>
internal sealed class TurningHand : Component, IDragHandler
{
    private const float k_degrees = 0.4f;       // for a unit of the canvas

    private Action<float> m_turn = null!;

    /// <summary>Fills the screen, below everything that can be pressed.</summary>
    /// <param name="turn">Gets the degrees.</param>
    public static Picture Build(Action<float> turn)
    {
        var hand = Interface.New<Picture>("Hand").Fill();
        hand.Tint = Color.Clear;
        hand.Owner.Add<TurningHand>().m_turn = turn;
        return hand;
    }

    public void OnDrag(PointerEvent pointer) => m_turn(-pointer.Move.X * k_degrees);
}
