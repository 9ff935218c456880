using System.Runtime.CompilerServices;

namespace Engine;

/// <summary>
/// One voice of the mixer. The game's thread starts it, steers it and lets it go; the mixer's thread plays it and then frees
/// it for another sound. Volumes and pitch glide from one game frame to the next, so nothing ever clicks.
/// </summary>
internal sealed class Track
{
    private const int k_glide = (int)(Mixer.Rate * World.FrameSeconds);

    // Written by the game.
    private (Track Track, float Ahead)? m_before;
    private bool m_loops;
    private float m_wantedLeft, m_wantedRight, m_wantedPitch;
    private int m_glide;
    private volatile bool m_isTaken, m_isLetGo;

    // The mixer's own, once the track is taken.
    private AudioSamples? m_samples;
    private double m_position, m_stretchStart;
    private float m_left, m_right, m_pitch, m_leftStep, m_rightStep, m_pitchStep;
    private float m_goalLeft, m_goalRight, m_goalPitch;
    private int m_gliding;
    private bool m_isOver;

    public bool IsFree => !m_isTaken;

    public AudioClip Clip { get; private set; } = null!;

    /// <param name="before">A track that fades, whose place it takes so many seconds further on: the game's clock isn't the speakers'.</param>
    public void Start(AudioClip clip, bool loops, float from, float left, float right, float pitch, (Track Track, float Ahead)? before = null)
    {
        Clip = clip;
        m_loops = loops;
        m_position = from * (double)clip.Rate;
        m_glide = k_glide;
        m_stretchStart = m_position;
        m_before = before;
        Steer(left, right, pitch);
        // The attack of a sound is its own; whatever begins in the middle needs one.
        bool hasAttack = !loops && from == 0;
        (m_left, m_right, m_pitch) = hasAttack ? (left, right, m_wantedPitch) : (0, 0, m_wantedPitch);
        m_goalLeft = m_left;
        m_goalRight = m_right;
        m_goalPitch = m_pitch;
        m_gliding = 0;
        m_samples = null;
        m_isOver = false;
        m_isLetGo = false;
        m_isTaken = true;
    }

    public void Steer(float left, float right, float pitch)
    {
        // A thing that is nowhere is silent. Otherwise, all sounds would be, and for good, as the mixer's volume depends on what it has heard.
        if (!float.IsFinite(left + right + pitch)) (left, right, pitch) = (0, 0, 1);
        m_wantedLeft = left;
        m_wantedRight = right;
        m_wantedPitch = pitch * Clip.Rate / Mixer.Rate;
    }

    /// <summary>No source steers it any more: it rings out or fades.</summary>
    /// <param name="fade">Seconds, at least a frame; none to ring out.</param>
    public void LetGo(float? fade)
    {
        if (fade is { } seconds)
        {
            m_glide = Math.Max(k_glide, (int)(seconds * Mixer.Rate));
            m_wantedLeft = 0;
            m_wantedRight = 0;
        }
        m_isLetGo = true;
    }

    /// <summary>The mixer's thread: remembers where the next stretch begins, for the track that takes over.</summary>
    public void BeginStretch() => m_stretchStart = m_position;

    /// <summary>The mixer's thread: adds the next stretch to what the others play.</summary>
    public void AddTo(Span<float> frames)
    {
        if (!m_isTaken) return;
        bool isLetGo = m_isLetGo;
        if (m_samples == null && Clip.Samples is { } samples && samples.TryTake()) m_samples = samples;
        if (m_before is { } before) TakeOver(before.Track, before.Ahead * (double)Clip.Rate);
        if (m_samples != null && !m_isOver) Play(m_samples.All, frames);
        if (!isLetGo || m_samples != null && !m_isOver && !IsSilent) return;
        m_samples?.LetGo();
        m_samples = null;
        m_isTaken = false;
    }

    private void TakeOver(Track before, double ahead)
    {
        double length = Clip.Seconds * (double)Clip.Rate;
        if (!before.IsFree) m_position = (before.m_stretchStart + ahead + length) % length;
        m_before = null;
    }

    private bool IsSilent => m_gliding == 0 && m_left == 0 && m_right == 0;

    private void Play(ReadOnlySpan<short> samples, Span<float> frames)
    {
        AimAtWanted();
        while (!frames.IsEmpty && !m_isOver)
        {
            int count = m_gliding > 0 ? Math.Min(m_gliding, frames.Length / 2) : frames.Length / 2;
            if (IsSilent) Skip(samples, count);
            else Add(samples, frames[..(count * 2)]);
            if (m_gliding > 0 && (m_gliding -= count) == 0) Arrive();
            frames = frames[(count * 2)..];
        }
    }

    private void AimAtWanted()
    {
        float left = m_wantedLeft, right = m_wantedRight, pitch = m_wantedPitch;
        if (left == m_goalLeft && right == m_goalRight && pitch == m_goalPitch) return;
        m_goalLeft = left;
        m_goalRight = right;
        m_goalPitch = pitch;
        m_gliding = m_glide;
        m_leftStep = (left - m_left) / m_gliding;
        m_rightStep = (right - m_right) / m_gliding;
        m_pitchStep = (pitch - m_pitch) / m_gliding;
    }

    private void Arrive()
    {
        m_left = m_goalLeft;
        m_right = m_goalRight;
        m_pitch = m_goalPitch;
        m_leftStep = 0;
        m_rightStep = 0;
        m_pitchStep = 0;
    }

    private void Skip(ReadOnlySpan<short> samples, int count)
    {
        int length = samples.Length / Clip.Channels;
        m_position += m_pitch * (double)count;
        if (m_position < length) return;
        if (m_loops) m_position %= length;
        else m_isOver = true;
    }

    // PERF: the only loop that runs for every sample, so it works on locals.
    private void Add(ReadOnlySpan<short> samples, Span<float> frames)
    {
        int channels = Clip.Channels, length = samples.Length / channels, second = channels - 1;
        double position = m_position;
        float left = m_left, right = m_right, pitch = m_pitch;
        for (int i = 0; i < frames.Length; i += 2)
        {
            if (position >= length)
            {
                m_isOver = !m_loops;
                if (m_isOver) break;
                position -= length;
            }
            int at = (int)position;
            float share = (float)(position - at), sound = Between(samples, at, share, length, channels, 0);
            frames[i] += left * sound;
            frames[i + 1] += right * (channels == 1 ? sound : Between(samples, at, share, length, channels, second));
            left += m_leftStep;
            right += m_rightStep;
            pitch += m_pitchStep;
            position += pitch;
        }
        m_position = position;
        m_left = left;
        m_right = right;
        m_pitch = pitch;
    }

    /// <summary>A smooth line through four neighbours: straight ones would hiss at a changed pitch.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private float Between(ReadOnlySpan<short> samples, int at, float share, int length, int channels, int channel)
    {
        float a, b, c, d;
        if (at > 0 && at + 2 < length)
        {
            int place = at * channels + channel;
            a = samples[place - channels];
            b = samples[place];
            c = samples[place + channels];
            d = samples[place + 2 * channels];
        }
        else
        {
            a = Beyond(samples, at - 1, length, channels, channel);
            b = Beyond(samples, at, length, channels, channel);
            c = Beyond(samples, at + 1, length, channels, channel);
            d = Beyond(samples, at + 2, length, channels, channel);
        }
        float slope = (c - a) * 0.5f, bend = a - 2.5f * b + 2 * c - d * 0.5f, twist = (d - a + 3 * (b - c)) * 0.5f;
        return (((twist * share + bend) * share + slope) * share + b) * (1 / 32768f);
    }

    /// <summary>A loop meets itself, anything else silence.</summary>
    private float Beyond(ReadOnlySpan<short> samples, int at, int length, int channels, int channel)
    {
        if (m_loops) at = (at + length) % length;
        return at >= 0 && at < length ? samples[at * channels + channel] : 0;
    }
}
