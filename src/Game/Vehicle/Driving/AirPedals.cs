namespace BobbleRally;

/// <summary>
/// Which pedal turns the vehicle in the air. As on the ground, the gas wins when both are still held from there. But a pedal that is pressed in the air takes
/// over: who keeps the gas down can lower the nose with a tap on the brake.
/// </summary>
internal sealed class AirPedals
{
    /// <summary>Seconds in which a pedal is still meant for the road, or already for the jump.</summary>
    public const float k_leaving = 0.3f;

    /// <summary>
    /// Seconds between a press of the brake in which the gas has won, and one that takes over from it. Who drums on the brake all the way doesn't steer, and
    /// mustn't land well by that.
    /// </summary>
    private const float k_calm = 1.5f;

    private Grip m_gas, m_brake;
    private bool m_isBrakeLast;
    private float m_sinceVain = k_calm, m_early;

    private enum Grip { Loose, FromGround, Pressed }

    public float AirTime { get; private set; }

    /// <summary>In this flight, another pedal has been pressed, or none any more.</summary>
    public bool HasChanged { get; private set; }

    /// <summary>1 is the gas, -1 the brake, and 0 neither.</summary>
    public int Turning => m_gas == Grip.Loose && m_brake == Grip.Loose ? 0 : m_gas > m_brake || m_gas == m_brake && !m_isBrakeLast ? 1 : -1;

    /// <summary>The same, but 0 once that pedal has been let go in the air.</summary>
    public int HeldFromGround => (Turning > 0 ? m_gas : m_brake) == Grip.FromGround ? Turning : 0;

    public void Step(bool gas, bool brake, bool areWheelsGrounded, float seconds)
    {
        AirTime = areWheelsGrounded ? 0 : AirTime + seconds;
        bool hadGas = m_gas != Grip.Loose, hadBrake = m_brake != Grip.Loose;
        // Who lets go before a crest and is back on the gas a moment too late doesn't mean to turn over.
        bool isForRoad = areWheelsGrounded || AirTime < k_leaving && !HasChanged && !hadGas && !hadBrake;
        HasChanged = !areWheelsGrounded && (HasChanged || gas != hadGas || brake != hadBrake);
        // On the road, a brake beside the gas does nothing. Who presses it there just before a jump means the jump.
        m_early = !gas || !brake ? 0 : hadBrake ? m_early - seconds : areWheelsGrounded && m_sinceVain >= k_calm ? k_leaving : 0;
        m_gas = Hold(m_gas, gas, isForRoad, areWheelsGrounded);
        m_brake = Hold(m_brake, brake, m_early <= 0 && (isForRoad || gas && m_sinceVain < k_calm), areWheelsGrounded);
        if (m_gas != Grip.Pressed || !hadGas) m_isBrakeLast = false;
        else if (m_brake == Grip.Pressed && !hadBrake) m_isBrakeLast = true;
        m_sinceVain = !gas || !brake ? m_sinceVain + seconds : areWheelsGrounded || Turning > 0 ? 0 : k_calm;
    }

    private static Grip Hold(Grip before, bool isDown, bool isForRoad, bool areWheelsGrounded) =>
        !isDown ? Grip.Loose : before != Grip.Loose && !areWheelsGrounded ? before : isForRoad ? Grip.FromGround : Grip.Pressed;
}
