using Engine;

namespace BobbleRally;

/// <summary>
/// Some moments belong to one sound. Everything but the interface's group, where that one plays, is gone at once, and whoever has
/// something to say waits until it is over.
/// </summary>
public sealed class Hush
{
    private const float k_fall = 0.03f, k_musicReturns = 2.5f, k_raceReturns = 0.5f;      // seconds

    private double m_end;

    /// <param name="to">What is left of everything else.</param>
    public static void Fall(World world, float seconds, float to = 0)
    {
        var hush = world.Own<Hush>();
        hush.m_end = Math.Max(hush.m_end, world.Time.RealNow + seconds);
        world.Audio.Duck(AudioGroup.Music, to, k_fall, seconds, k_musicReturns);
        world.Audio.Duck(AudioGroup.Engine, to, k_fall, seconds, k_raceReturns);
        world.Audio.Duck(AudioGroup.Effects, to, k_fall, seconds, k_raceReturns);
    }

    /// <summary>Seconds until others may be heard.</summary>
    public static float Left(World world) => (float)Math.Max(world.Own<Hush>().m_end - world.Time.RealNow, 0);

    /// <summary>Who races again at once doesn't begin in silence.</summary>
    public static void End(World world)
    {
        world.Own<Hush>().m_end = 0;
        foreach (var group in (ReadOnlySpan<AudioGroup>)[AudioGroup.Music, AudioGroup.Engine, AudioGroup.Effects]) world.Audio.EndDuck(group);
    }
}
