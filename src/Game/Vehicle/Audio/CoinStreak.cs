using Engine;

namespace BobbleRally;

/// <summary>Coins that follow each other quickly climb a scale; a pause starts it over.</summary>
public sealed class CoinStreak
{
    private const double k_pause = 0.75;

    // G A B D E and the next G: in tune with whatever music plays. A longer row rocks between the last two.
    private static readonly int[] s_semitones = [0, 2, 4, 7, 9, 12];

    private int m_count;
    private double m_last = double.NegativeInfinity;

    /// <summary>Plays a coin's own sound as the next of this world's streak.</summary>
    public static void Play(AudioSource coin)
    {
        coin.Tune = coin.World.Own<CoinStreak>().Next(coin.World.Time.Now);
        coin.Play();
    }

    private float Next(double now)
    {
        m_count = now - m_last >= k_pause ? 0 : m_count < s_semitones.Length - 1 ? m_count + 1 : m_count - 1;
        m_last = now;
        return MathF.Pow(2, s_semitones[m_count] / 12f);
    }
}
