namespace Engine;

/// <summary>
/// A hand on the fader: it makes calm moments calmer, so that a long scene full of sounds still has soft and loud passages. All sounds get
/// softer together, so none drowns that was heard before. What is nearly silent anyway stays as it is.
/// </summary>
internal sealed class Contrast
{
    private const float k_loud = -13, k_calm = -18.5f, k_soft = -37;    // LUFS
    private const float k_most = -9.5f;                                 // dB
    private const float k_rise = 0.6f, k_fall = 0.035f;                 // the share of the way in each frame

    private float m_change;

    /// <summary>From 0, not at all, to 1.</summary>
    public float Amount { get; set; }

    /// <summary>The volume that is left.</summary>
    public float Volume => MathF.Pow(10, m_change / 20);

    /// <summary>
    /// What it hears still has the changes of earlier frames. If it went the whole way at once, it would answer itself and tremble. It sinks
    /// slowly, or a blow after a silence would lose its beginning: on the way up, its loudness is calm for a moment.
    /// </summary>
    /// <param name="loudness">In LUFS, with the change that this has made.</param>
    public void Follow(float loudness)
    {
        float before = loudness - m_change, edge = before > k_calm ? k_loud : k_soft;
        float wanted = Amount * k_most * Math.Clamp((before - edge) / (k_calm - edge), 0, 1);
        m_change += (wanted > m_change ? k_rise : k_fall) * (wanted - m_change);
    }
}
