using Engine;

namespace BobbleRally;

/// <summary>Sounds for moving parts of obstacles.</summary>
internal static class MotionSounds
{
    private const float k_rest = 1, k_hard = 10;        // the speed below which a part rests, and the braking that makes a hard stop

    /// <summary>
    /// Makes the sound louder while the part moves, and softer while it rests. Returns true when it has become silent and should be stopped.
    /// </summary>
    /// <param name="rate">The change of the volume per second.</param>
    public static bool FadeAway(this AudioSource sound, bool moves, float rate, float seconds, float loudest = 1)
    {
        if (!sound.IsPlaying) return false;
        sound.Volume = Math.Clamp(sound.Volume + (moves ? rate : -rate) * seconds, 0, loudest);
        return !moves && sound.Volume == 0;
    }

    /// <summary>Whether the part has come to rest abruptly, judging by its speed in the last step and now.</summary>
    public static bool HasStoppedHard(float before, float now, float seconds) =>
        MathF.Abs(now) < k_rest && MathF.Abs(before) > k_rest && MathF.Abs(now - before) > k_hard * seconds;
}
