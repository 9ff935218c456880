namespace BobbleRally;

/// <summary>
/// How much is happening to a vehicle, from 0 to 1. A blow, a skid or new gas raises it at once; on a calm road and in the air, it sinks. Motor and
/// music are as loud as that, so that a race has calm moments and great ones.
/// </summary>
internal sealed class Excitement
{
    private const float k_lasts = 0.3f, k_calmsDown = 1;        // seconds
    private const float k_lightestBlow = 0.1f;
    private const float k_wildSlide = 6;                        // m/s
    private const float k_pause = 0.5f, k_newGas = 0.5f;        // seconds without gas before it counts as new, and how much it then raises the value

    private float m_lasting, m_pause;

    public float Now { get; private set; }

    /// <summary>The share of a volume that is heard now.</summary>
    /// <param name="calm">While nothing happens.</param>
    public float Share(float calm) => float.Lerp(calm, 1, Now);

    /// <param name="strength">From 0 to 1.</param>
    public void Strike(float strength) => Rouse(float.Lerp(k_lightestBlow, 1, strength));

    /// <param name="slip">How fast the wheels slide, in m/s.</param>
    public void Advance(bool hasGas, bool isGrounded, float slip, float seconds)
    {
        m_lasting -= seconds;
        if (m_lasting <= 0) Now = MathF.Max(Now - seconds / k_calmsDown, 0);
        if (isGrounded) Rouse(MathF.Min(slip / k_wildSlide, 1));
        if (isGrounded && hasGas && m_pause > k_pause) Rouse(k_newGas);
        m_pause = hasGas ? 0 : m_pause + seconds;
    }

    public void End() => Now = 0;

    private void Rouse(float to)
    {
        if (to <= Now) return;
        Now = to;
        m_lasting = k_lasts;
    }
}
