namespace BobbleRally;

/// <summary>
/// The height of a railway behind the track. Trains can't climb as steeply as vehicles, so their bridge spans the dips of the
/// land and follows only its longer slopes.
/// </summary>
internal sealed class Railway
{
    private const float k_steepest = 0.1f;
    private const float k_highest = 3.5f;       // above the level land: higher trains would be hidden by the instruments of the race
    private const float k_step = 4, k_margin = 200;
    private const int k_bend = 8;               // steps to either side over which a bend is smoothed

    private readonly float m_left;
    private readonly float[] m_heights;

    public Railway(Country country, IGroundLine line, RailwayData data)
    {
        Data = data;
        m_left = line.Start - k_margin;
        float[] plain = new float[(int)((line.End + k_margin - m_left) / k_step) + 2];
        for (int i = 0; i < plain.Length; i++) plain[i] = country.PlainAt(m_left + i * k_step, data.Depth);
        float[] bridge = Bridge(plain);
        for (int i = 0; i < plain.Length; i++) bridge[i] = MathF.Min(bridge[i], plain[i] + k_highest);
        m_heights = Bend(Bend(bridge));
    }

    public RailwayData Data { get; }

    public float HeightAt(float x)
    {
        float place = Math.Clamp((x - m_left) / k_step, 0, m_heights.Length - 1.001f);
        int before = (int)place;
        return float.Lerp(m_heights[before], m_heights[before + 1], place - before) + Data.Height;
    }

    /// <summary>The lowest line that is never below the land and never too steep.</summary>
    private static float[] Bridge(float[] land)
    {
        const float Climb = k_steepest * k_step;
        float[] bridge = [.. land];
        for (int i = 1; i < bridge.Length; i++) bridge[i] = MathF.Max(bridge[i], bridge[i - 1] - Climb);
        for (int i = bridge.Length - 2; i >= 0; i--) bridge[i] = MathF.Max(bridge[i], bridge[i + 1] - Climb);
        return bridge;
    }

    private static float[] Bend(float[] line)
    {
        float[] bent = new float[line.Length];
        for (int i = 0; i < line.Length; i++)
        {
            for (int k = i - k_bend; k <= i + k_bend; k++) bent[i] += line[Math.Clamp(k, 0, line.Length - 1)];
            bent[i] /= 2 * k_bend + 1;
        }
        return bent;
    }
}
