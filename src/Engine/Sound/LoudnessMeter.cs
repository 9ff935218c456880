namespace Engine;

/// <summary>
/// How loud a mix is to ears, which hardly notice its bass (ITU-R BS.1770). It follows louder sounds quickly and softer ones slowly, as ears do.
/// </summary>
internal sealed class LoudnessMeter
{
    private const double k_silence = -70, k_offset = -0.691;
    private const float k_up = 0.3f, k_down = 1;        // seconds

    private Filter m_head = new(1.53512485958697, -2.69169618940638, 1.19839281085285, -1.69065929318241, 0.73248077421585);
    private Filter m_bass = new(1, -2, 1, -1.99004745483398, 0.99007225036621);
    private double m_power;
    private volatile float m_now = (float)k_silence;

    /// <summary>In LUFS, from any thread.</summary>
    public float Now => m_now;

    /// <param name="samples">Stereo, at the mixer's rate.</param>
    public void Hear(ReadOnlySpan<float> samples)
    {
        double sum = 0;
        for (int i = 0; i < samples.Length; i += 2)
        {
            double heard = m_bass.Pass(m_head.Pass((samples[i] + samples[i + 1]) / 2));
            sum += heard * heard;
        }
        int frames = samples.Length / 2;
        double power = 2 * sum / Math.Max(frames, 1);
        m_power += (power - m_power) * (1 - Math.Exp(-frames / (Mixer.Rate * (power > m_power ? k_up : k_down))));
        m_now = (float)Math.Max(k_offset + 10 * Math.Log10(m_power), k_silence);
    }

    private struct Filter(double b0, double b1, double b2, double a1, double a2)
    {
        // Numbers next to nothing, which are left over in a long silence, are slow to reckon with.
        private const double k_nothing = 1e-20;

        private double m_first, m_second;

        public double Pass(double sample)
        {
            double heard = b0 * sample + m_first + k_nothing;
            m_first = b1 * sample - a1 * heard + m_second;
            m_second = b2 * sample - a2 * heard;
            return heard;
        }
    }
}
