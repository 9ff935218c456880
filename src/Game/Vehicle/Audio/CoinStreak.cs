using Engine;

namespace BobbleRally;

/// <summary>Coins that follow each other quickly climb a scale and grow with it, up to a sparkle; a pause starts it over.</summary>
public sealed class CoinStreak
{
    /// <summary>So many seconds without a coin end a row.</summary>
    internal const double k_pause = 0.75;

    private const float k_first = 0.4f, k_top = 1.4f;       // volumes

    // G A B D E, twice over, and the next G: in tune with whatever music plays. A longer row rocks between the last two.
    private static readonly int[] s_semitones = [-12, -10, -8, -5, -3, 0, 2, 4, 7, 9, 12];

    private int m_count;
    private double m_last = double.NegativeInfinity;

    /// <summary>Plays a coin's own sound as the next of this world's streak.</summary>
    public static void Play(AudioSource coin)
    {
        var streak = coin.World.Own<CoinStreak>();
        streak.Count(coin.World.Time.Now);
        int top = s_semitones.Length - 1, step = streak.m_count < top ? streak.m_count : top - (streak.m_count - top) % 2;
        coin.Tune = MathF.Pow(2, s_semitones[step] / 12f);
        coin.Gain = float.Lerp(k_first, k_top, (float)step / top);
        coin.Play();
        if (streak.m_count == top) coin.World.Find<InGameAudio>()?.PraiseCoins();
    }

    private void Count(double now)
    {
        m_count = now - m_last >= k_pause ? 0 : m_count + 1;
        m_last = now;
    }
}
