using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>The sound of wheels on planks. It follows the vehicle, and its pitch rises with the speed.</summary>
internal sealed class RollingSound : Component
{
    private const float k_fullSpeed = 10, k_fade = 5;           // a second
    private const float k_slowest = 0.6f, k_pitchReach = 0.05f; // for each unit of speed

    private AudioSource m_sound = null!;
    private float m_target;

    public void Roll(Vector2 place, float speed)
    {
        Owner.Position = new Vector3(place, Owner.Position.Z);
        m_target = MathF.Min(MathF.Abs(speed) / k_fullSpeed, 1);
        m_sound.Pitch = k_slowest + MathF.Abs(speed) * k_pitchReach;
        if (m_sound.IsPlaying || m_target == 0) return;
        m_sound.Volume = 0;
        m_sound.Play();
    }

    protected override void OnCreated() => m_sound = Owner.Require<AudioSource>();

    // Roll is called in each step while the vehicle is on the planks; otherwise the sound dies away.
    protected override void OnFrame()
    {
        if (!m_sound.IsPlaying) return;
        float step = k_fade * Time.Delta;
        m_sound.Volume += Math.Clamp(m_target - m_sound.Volume, -step, step);
        if (m_sound.Volume == 0 && m_target == 0) m_sound.Stop();
        m_target = 0;
    }
}
