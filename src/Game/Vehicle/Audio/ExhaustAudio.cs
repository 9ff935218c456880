using Engine;

namespace BobbleRally;

/// <summary>Flames behind the exhaust: a burst, a roar while something pushes the vehicle on, and perhaps a few pops after it.</summary>
internal sealed class ExhaustAudio
{
    private const float k_flameDeltaTime = 1, k_flameLoopFadeRate = 0.75f;
    private const float k_backfireProbability = 0.85f, k_backfireDeltaTime = 3, k_backfireMinSpacing = 0.3f, k_backfireMaxSpacing = 0.5f;
    private const int k_maxBackfires = 3;
    private const float k_boost = 5, k_boostSeconds = 1.5f, k_betweenDoubles = 0.09f;
    private const float k_smallPop = 0.4f;          // volume of everyday backfires; only a boost ends with a bang

    private readonly AudioSource m_flameOneShot, m_flameLoop;
    private readonly AudioSource[] m_backfireCluster;
    private readonly int m_backfiresAtOnce;
    private readonly float m_flameLoopMaxVolume;
    private float m_flameVolume;
    private bool m_flamesPlaying;
    private double m_nextFlameOneShot, m_nextBackfire;
    private AudioSource? m_lastBackfire;
    private float m_boost;

    /// <param name="backfiresAtOnce">2 for a motor that does everything twice.</param>
    public ExhaustAudio(AudioSource flameOneShot, AudioSource flameLoop, AudioSource[] backfireCluster, int backfiresAtOnce)
    {
        m_flameOneShot = flameOneShot;
        m_flameLoop = flameLoop;
        m_flameLoopMaxVolume = flameLoop.Volume;
        m_backfireCluster = backfireCluster;
        m_backfiresAtOnce = backfiresAtOnce;
    }

    private float Bang => float.Lerp(k_smallPop, 1, m_boost);

    public void Advance(bool hasFlames, float volumeMultiplier, Time time)
    {
        if (hasFlames) Burn(time);
        else if (m_flameLoop.IsPlaying) Die(time);
        m_flameLoop.Volume = m_flameVolume * volumeMultiplier;
        // The flames burn whenever the vehicle drives, and stay behind the motor. Only a push makes them loud.
        m_boost = MathF.Max(m_boost - time.Delta / k_boostSeconds, 0);
        m_flameLoop.Gain = k_boost * m_boost;
    }

    public void Boost() => m_boost = 1;

    public void Stop()
    {
        m_flameLoop.Stop();
        m_flameVolume = 0;
        m_flamesPlaying = false;
        m_boost = 0;
    }

    private void Burn(Time time)
    {
        if (!m_flamesPlaying && time.Now > m_nextFlameOneShot)
        {
            m_nextFlameOneShot = time.Now + k_flameDeltaTime;
            m_flameOneShot.Gain = Bang;
            m_flameOneShot.Play();
        }
        m_flamesPlaying = true;
        if (m_flameLoop.IsPlaying) Fade(k_flameLoopFadeRate * time.Delta);
        else
        {
            m_flameVolume = 0;
            m_flameLoop.Play();
        }
    }

    private void Die(Time time)
    {
        Fade(-k_flameLoopFadeRate * time.Delta);
        if (m_flameVolume > 0) return;
        var random = m_flameLoop.World.Audio.Random;
        if (time.Now > m_nextBackfire && random.Share() < k_backfireProbability) Backfire(random, time.Now);
        m_flameLoop.Pause();
        m_flamesPlaying = false;
    }

    private void Fade(float step) => m_flameVolume = Math.Clamp(m_flameVolume + step, 0, m_flameLoopMaxVolume);

    private void Backfire(SeededRandom random, double now)
    {
        float delay = 0;
        for (int left = random.Between(1, k_maxBackfires); left > 0; left--)
        {
            for (int pop = 0; pop < m_backfiresAtOnce; pop++)
                Pop(random.PickOther(m_backfireCluster, ref m_lastBackfire), delay + pop * k_betweenDoubles);
            delay += random.Between(k_backfireMinSpacing, k_backfireMaxSpacing);
        }
        m_nextBackfire = now + k_backfireDeltaTime;
    }

    private void Pop(AudioSource backfire, float delay)
    {
        backfire.Gain = Bang;
        backfire.Play(delay);
    }
}
