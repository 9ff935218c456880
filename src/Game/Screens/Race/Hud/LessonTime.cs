using Engine;

namespace BobbleRally;

/// <summary>Time runs slowly while a lesson in the air waits for the player.</summary>
internal static class LessonTime
{
    private const float k_slow = 0.18f, k_still = 0.02f;

    public static void Slow(Time time) => time.Scale = k_slow;

    public static void HoldStill(Time time) => time.Scale = k_still;

    /// <summary>Restores the normal speed of the game. If the game is paused, it stays so.</summary>
    public static void LetGo(Time time)
    {
        if (time.Scale is k_slow or k_still) time.Scale = 1;
    }
}
