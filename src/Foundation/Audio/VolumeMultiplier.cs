namespace BobbleRally;

/// <summary>What comes with the events that turn something down for a while: to which share, and how fast.</summary>
/// <param name="DuckRate">Volume a second, in real time.</param>
internal readonly record struct VolumeMultiplier(float Share, float DuckRate)
{
    public const float k_defaultDuckRate = 2;

    public static readonly VolumeMultiplier None = new(1, k_defaultDuckRate);

    /// <summary>Nothing, a share, or an array of a share and a rate.</summary>
    public static VolumeMultiplier Read(object? parameter) => parameter switch
    {
        null or float[] { Length: 0 } => None,
        float share => new(MathF.Max(share, 0), k_defaultDuckRate),
        float[] { Length: 1 } values => new(MathF.Max(values[0], 0), k_defaultDuckRate),
        float[] values => new(MathF.Max(values[0], 0), values[1]),
        _ => throw new ArgumentException($"A volume multiplier is a number or an array, not {parameter.GetType().Name}.", nameof(parameter)),
    };

    /// <summary>Moves a volume towards its share of the loudest.</summary>
    public float Approach(float volume, float loudest, float seconds) =>
        Math.Clamp(loudest * Share, volume - DuckRate * seconds, volume + DuckRate * seconds);
}
