namespace BobbleRally;

/// <summary>A strip of land along the track. Further back the pieces are wider and coarser.</summary>
/// <param name="Near">Distance behind the middle of the track.</param>
/// <param name="Far">Where the next band begins, or the horizon.</param>
/// <param name="Width">Of one piece, along the track.</param>
/// <param name="Columns">Of one piece.</param>
/// <param name="Rows">From near to far.</param>
public sealed record LandBand(float Near, float Far, float Width, int Columns, int Rows)
{
    public static readonly LandBand[] Fine =
        [new(Country.k_edge, 30, 32, 24, 14), new(30, 95, 80, 28, 20), new(95, 330, 220, 44, 26)];

    public static readonly LandBand[] Coarse =
        [new(Country.k_edge, 30, 32, 10, 7), new(30, 95, 80, 11, 11), new(95, 330, 220, 17, 10)];

    public static LandBand[] AllAt(int quality) => quality == 0 ? Coarse : Fine;

    /// <summary>How far a band reaches under the one before, so that no gap shows between their different steps.</summary>
    public const float k_overlap = 1.5f, k_sunk = 0.2f;

    private float First => Near > Country.k_edge ? Near - k_overlap : Near;

    /// <summary>Rows lie further apart with distance, as the eye sees it.</summary>
    public float DepthOf(int row) => First * MathF.Pow(Far / First, row / (float)Rows);

    /// <summary>The row at a depth, and how far it is from there to the next one.</summary>
    public float RowAt(float depth) => Rows * MathF.Log(depth / First) / MathF.Log(Far / First);
}
