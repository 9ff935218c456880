namespace BobbleRally;

/// <summary>A strip of land along the track, which consists of equal pieces. The further back a strip is, the wider and coarser are its pieces.</summary>
/// <param name="Near">The distance behind the middle of the track at which it begins.</param>
/// <param name="Far">The distance at which the next band begins, or the horizon.</param>
/// <param name="Width">The width of a piece along the track.</param>
/// <param name="Columns">The columns of a piece's mesh.</param>
/// <param name="Rows">The rows of a piece's mesh.</param>
public sealed record LandBand(float Near, float Far, float Width, int Columns, int Rows)
{
    public static readonly LandBand[] Fine =
        [new(Country.k_edge, 30, 32, 24, 14), new(30, 95, 80, 28, 20), new(95, 330, 220, 44, 26)];

    public static readonly LandBand[] Coarse =
        [new(Country.k_edge, 30, 32, 10, 7), new(30, 95, 80, 11, 11), new(95, 330, 220, 17, 10)];

    /// <summary>For land without hills: houses stand on most of it.</summary>
    private static readonly LandBand[] s_flat = [Fine[0], new(30, 95, 80, 16, 12), Coarse[2]];

    /// <summary>Dunes hide most of what lies behind the river.</summary>
    private static readonly LandBand[] s_canyon = [Fine[0], Fine[1], new(95, 145, 110, 22, 9), new(145, 330, 220, 12, 6)];

    public static LandBand[] AllAt(int quality, HillShape hills) =>
        quality == 0 ? Coarse : hills switch { HillShape.Flat => s_flat, HillShape.Canyon => s_canyon, _ => Fine };

    /// <summary>How far a band reaches below the one before it, so that there are no gaps where their meshes differ.</summary>
    public const float k_overlap = 1.5f, k_sunk = 0.2f;

    private float First => Near > Country.k_edge ? Near - k_overlap : Near;

    /// <summary>The distance of a row. The further back, the larger are the steps between rows.</summary>
    public float DepthOf(int row) => First * MathF.Pow(Far / First, row / (float)Rows);

    /// <summary>The row at this distance, with a fraction for places between two rows.</summary>
    public float RowAt(float depth) => Rows * MathF.Log(depth / First) / MathF.Log(Far / First);
}
