using Engine;

namespace BobbleRally;

/// <summary>
/// Silences everything for an important moment, except the interface's group, which plays the sound of that moment. Other sounds
/// with something to say wait until it is over.
/// </summary>
public sealed class Hush
{
    private const float k_fall = 0.03f, k_musicReturns = 2.5f, k_raceReturns = 0.5f;      // seconds

    private double m_end;

    /// <param name="to">The volume that is left for everything else.</param>
    public static void Fall(World world, float seconds, float to = 0)
    {
        var hush = world.Own<Hush>();
        hush.m_end = Math.Max(hush.m_end, world.Time.RealNow + seconds);
        world.Audio.Duck(AudioGroup.Music, to, k_fall, seconds, k_musicReturns);
        world.Audio.Duck(AudioGroup.Engine, to, k_fall, seconds, k_raceReturns);
        world.Audio.Duck(AudioGroup.Effects, to, k_fall, seconds, k_raceReturns);
    }

    /// <summary>Seconds until other sounds may be heard.</summary>
    public static float Left(World world) => (float)Math.Max(world.Own<Hush>().m_end - world.Time.RealNow, 0);

    /// <summary>Ends the silence at once, so that a new race doesn't begin without sound.</summary>
    public static void End(World world)
    {
        world.Own<Hush>().m_end = 0;
        foreach (var group in (ReadOnlySpan<AudioGroup>)[AudioGroup.Music, AudioGroup.Engine, AudioGroup.Effects]) world.Audio.EndDuck(group);
    }
}
