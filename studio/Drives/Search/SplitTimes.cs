using Engine;

namespace BobbleRally.Studio;

/// <summary>
/// When a good driver came to each metre of a track. Which drive is ahead, when some have taken longer than others? By these times, that can be told.
/// </summary>
internal sealed class SplitTimes
{
    private const float k_speed = 15;       // m/s, where that driver never was

    private readonly List<float> m_seconds = [0];

    public SplitTimes(string stage, string vehicle, int[] parts, Power power, int day) => Outcome = Race.Run(stage, vehicle, parts, race =>
    {
        var drive = Skill.Excellent.Steer(race, power, day);
        return () =>
        {
            drive();
            while (race.Truck.PlayerPosition >= m_seconds.Count) m_seconds.Add(race.Level.RaceTime);
        };
    });

    public Outcome Outcome { get; }

    public float At(float x)
    {
        if (x >= m_seconds.Count - 1) return m_seconds[^1] + (x - (m_seconds.Count - 1)) / k_speed;
        int before = (int)MathF.Max(x, 0);
        return x < 0 ? x / k_speed : Exact.Lerp(m_seconds[before], m_seconds[before + 1], x - before);
    }
}
