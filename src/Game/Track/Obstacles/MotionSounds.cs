using Engine;

namespace BobbleRally;

/// <summary>How obstacles sound while they move, and when they stop.</summary>
internal static class MotionSounds
{
    private const float k_rest = 1, k_hard = 10;        // a second, and each second

    /// <summary>The sound swells while something moves, and dies away when it rests. Says when it has died away: then it is to be stopped.</summary>
    /// <param name="rate">Of the volume, each second.</param>
    public static bool FadeAway(this AudioSource sound, bool moves, float rate, float seconds, float loudest = 1)
    {
        if (!sound.IsPlaying) return false;
        sound.Volume = Math.Clamp(sound.Volume + (moves ? rate : -rate) * seconds, 0, loudest);
        return !moves && sound.Volume == 0;
    }

    /// <summary>Whether what moved so fast in the last step has been brought to rest all at once.</summary>
    public static bool HasStoppedHard(float before, float now, float seconds) =>
        MathF.Abs(now) < k_rest && MathF.Abs(before) > k_rest && MathF.Abs(now - before) > k_hard * seconds;
}
