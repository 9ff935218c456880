using Engine;

namespace BobbleRally;

/// <summary>How high the motor turns: it climbs with the speed, gear by gear, and glides wherever it has to go.</summary>
/// <param name="gears">Each from its lowest speed to its highest, in m/s.</param>
internal sealed class Gearbox(Curve[] gears)
{
    private const float k_early = 0.5f;             // m/s below its lowest speed a gear is left, or it would be changed all the time
    private const float k_standing = 0.27f;         // as fast as the idle loop
    private const float k_coasting = 0.74f, k_free = 1.45f, k_freeCoasting = 0.7f;
    private const float k_climb = 20, k_fall = 16;  // semitones a second
    private const float k_rolls = 3, k_stands = 2;  // m/s

    private const float k_shift = 0.2f, k_lift = 0.5f;      // seconds to change up, and the share of the motor that is missing in between

    private int m_gear;
    private float m_shift;

    public float Pitch { get; private set; } = k_standing;

    /// <summary>Share of the motor's volume: the foot leaves the pedal while the next gear goes in.</summary>
    public float Pull => 1 - k_lift * MathF.Sin(MathF.PI * m_shift / k_shift);

    /// <summary>The wheels keep the motor turning, with gas or without.</summary>
    public bool IsRolling { get; private set; }

    public void Advance(float speed, bool hasGas, bool isGrounded, float seconds)
    {
        IsRolling = speed > (IsRolling ? k_stands : k_rolls);
        while (m_gear > 0 && speed < gears[m_gear].Keys[0].Time - k_early) m_gear--;
        m_shift = MathF.Max(m_shift - seconds, 0);
        for (; m_gear < gears.Length - 1 && speed > gears[m_gear].Keys[^1].Time; m_gear++)
            if (hasGas && isGrounded) m_shift = k_shift;
        float wanted = Aim(gears[m_gear].At(speed), speed, hasGas, isGrounded);
        Pitch = Math.Clamp(wanted, Pitch * Semitones(-k_fall * seconds), Pitch * Semitones(k_climb * seconds));
    }

    private static float Aim(float inGear, float speed, bool hasGas, bool isGrounded)
    {
        if (hasGas) return isGrounded ? inGear : MathF.Max(inGear, k_free);
        return float.Lerp(k_standing, inGear * (isGrounded ? k_coasting : k_freeCoasting), MathF.Min(speed / k_stands, 1));
    }

    private static float Semitones(float count) => MathF.Pow(2, count / 12);
}
