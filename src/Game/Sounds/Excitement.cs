namespace BobbleRally;

/// <summary>
/// How much is happening to a vehicle, from 0 to 1. A blow, a skid or new gas raises it at once, and at full speed it stays up. On a calm road and in the
/// air, it sinks. Music and motor are as loud as that, and nothing else decides how far apart calm moments and great ones are.
/// </summary>
internal sealed class Excitement
{
    private const float k_calm = 0.55f;                         // the volume that is left on a calm road
    private const float k_lasts = 0.3f, k_calmsDown = 1;        // seconds
    private const float k_lightestBlow = 0.1f;
    private const float k_wildSlide = 6;                        // m/s
    private const float k_pause = 0.5f, k_newGas = 0.5f;        // seconds without gas before it counts as new, and how much it then raises the value

    private float m_lasting, m_pause;

    public float Now { get; private set; }

    /// <summary>Of all that goes on: music and motor.</summary>
    public float Volume => float.Lerp(k_calm, 1, Now);

    /// <param name="strength">From 0 to 1.</param>
    public void Strike(float strength) => Rouse(float.Lerp(k_lightestBlow, 1, strength));

    /// <param name="rush">How fast the vehicle is for its kind, from 0 to 1.</param>
    /// <param name="slip">How fast the wheels slide, in m/s.</param>
    public void Advance(bool hasGas, bool isGrounded, float rush, float slip, float seconds)
    {
        m_lasting -= seconds;
        if (m_lasting <= 0) Now = MathF.Max(Now - seconds / k_calmsDown, 0);
        if (isGrounded) Rouse(MathF.Min(slip / k_wildSlide, 1));
        if (isGrounded && hasGas && m_pause > k_pause) Rouse(k_newGas);
        m_pause = hasGas ? 0 : m_pause + seconds;
        Rouse(rush);
    }

    public void End() => Now = 0;

    private void Rouse(float to)
    {
        if (to <= Now) return;
        Now = to;
        m_lasting = k_lasts;
    }
}
