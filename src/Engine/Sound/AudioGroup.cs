namespace Engine;

/// <summary>What is turned up and down together.</summary>
public enum AudioGroup { Music, Effects, Engine, Interface }

/// <summary>How loud each group is in one kind of scene; <see cref="Audio.TransitionTo"/> blends from one to the next.</summary>
public sealed record AudioSnapshot(float Music = 1, float Effects = 1, float Engine = 1, float Interface = 1)
{
    internal float Of(AudioGroup group) => group switch
    {
        AudioGroup.Music => Music,
        AudioGroup.Effects => Effects,
        AudioGroup.Engine => Engine,
        _ => Interface,
    };
}

/// <summary>The volume of one group, or bus: the player's setting, the snapshot, and what pushes it down for a moment (ducking).</summary>
internal sealed class GroupVolume
{
    private float m_snapshot = 1, m_nextSnapshot = 1, m_blendRate;
    private float m_duck = 1, m_duckTo = 1, m_fallRate, m_riseRate, m_hold;

    public float Setting { get; set; } = 1;

    public float Now => Setting * m_snapshot * m_duck;

    public void Blend(float to, float seconds)
    {
        m_nextSnapshot = to;
        m_blendRate = MathF.Abs(to - m_snapshot) / MathF.Max(seconds, 0.001f);
        if (seconds <= 0) m_snapshot = to;
    }

    public void Duck(float to, float fall, float hold, float rise)
    {
        if (m_hold > 0 && to > m_duckTo) return;        // it has already made more room than that
        m_duckTo = to;
        m_hold = fall + hold;
        m_fallRate = (1 - to) / fall;
        m_riseRate = (1 - to) / rise;
    }

    public void EndDuck() => m_hold = 0;

    public void Advance(float seconds)
    {
        m_snapshot = Approach(m_snapshot, m_nextSnapshot, m_blendRate * seconds);
        m_duck = m_hold > 0 ? Approach(m_duck, m_duckTo, m_fallRate * seconds) : Approach(m_duck, 1, m_riseRate * seconds);
        m_hold -= seconds;
    }

    private static float Approach(float value, float target, float step) => Math.Clamp(target, value - step, value + step);
}
