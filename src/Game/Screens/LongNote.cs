using Engine;

namespace BobbleRally;

/// <summary>
/// Hangs in the air in place of the music while a great jump lasts. That a jump is great is known at the take-off, so the note lasts until the
/// landing, however slowly time passes. Each one in a race is higher than the one before: the story goes on.
/// </summary>
internal sealed class LongNote(AudioSource note)
{
    private const float k_takeoff = 0.15f, k_greatJump = 2;     // seconds in the air
    private const float k_volume = 0.85f, k_change = 3;         // and its change per second

    // D E G A B D: in tune with whatever the music plays at the landing.
    private static readonly int[] s_semitones = [0, 2, 5, 7, 9, 12];

    private int m_jumps;
    private float m_airTime;

    public bool IsHanging { get; private set; }

    /// <summary>The next race.</summary>
    public void Begin() => m_jumps = 0;

    /// <param name="truck">None while nobody drives.</param>
    public void Follow(Level? race, TruckController? truck)
    {
        var time = note.World.Time;
        bool isFlying = truck is { AreWheelsGrounded: false, AreShellsGrounded: false };
        m_airTime = isFlying ? m_airTime + time.Delta : 0;
        bool wasHanging = IsHanging;
        IsHanging = m_airTime > k_takeoff && (wasHanging || m_airTime + Jump.SecondsLeft(truck!, race!.Line) > k_greatJump);
        if (IsHanging && !wasHanging) note.Tune = MathF.Pow(2, s_semitones[Math.Min(m_jumps++, s_semitones.Length - 1)] / 12f);
        Approach(IsHanging && time.Scale > 0 ? k_volume : 0, k_change * time.RealDelta);
    }

    private void Approach(float wanted, float step)
    {
        note.Gain += Math.Clamp(wanted - note.Gain, -step, step);
        if (note.Gain == 0) note.Stop();
        else if (!note.IsPlaying) note.Play();
    }
}
