using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>Arrows on the road before each gap without a bridge: here one needs speed. They are bent along the slope on which they lie.</summary>
internal sealed class ArrowStrip(SceneObject parent, Country country, IGroundLine line) : SceneryStrip(k_far, k_width)
{
    private const float k_far = 5, k_width = 24;
    private const int k_most = 2;           // jumps on one piece
    private const int k_columns = 17;
    private const float k_reach = 8;        // from the middle of the arrows to their ends

    /// <summary>
    /// Across the road from its near edge, which is higher than the lanes, as is the ridge between them in most worlds: the distance from its middle,
    /// and the height.
    /// </summary>
    private static readonly (float Away, float Height)[] s_rows =
        [(-6.6f, 0.12f), (-5.6f, 0.05f), (-2.4f, 0.05f), (-1.2f, 0.13f), (1.2f, 0.13f), (2.4f, 0.05f), (5.6f, 0.05f), (6.6f, 0.12f)];

    private readonly StainCorner[] m_corners = new StainCorner[k_columns * s_rows.Length];
    private readonly Texture? m_picture = parent.World.Resources.Find<Texture>("marks/arrows");

    protected override float Margin => k_reach;

    protected override SceneObject Make() => parent.World.Create("Arrows", piece =>
    {
        for (int i = 0; i < k_most; i++) piece.World.Create("Arrows", static arrows => arrows.Add<Stain>(), piece);
    }, parent);

    protected override void Fill(SceneObject piece, float left)
    {
        int used = 0;
        foreach (float brink in line.Jumps)
        {
            float middle = brink - k_reach;
            if (middle >= left && middle < left + k_width && used < k_most && line.IsRoad(middle - k_reach))
                Lay(middle, piece.Children[used++].Require<Stain>());
        }
        for (int i = 0; i < k_most; i++) piece.Children[i].SetActive(i < used);
    }

    private void Lay(float middle, Stain stain)
    {
        float slope = country.SlopeOfTrack(middle), shorter = 1 / MathF.Sqrt(1 + slope * slope);
        float wide = s_rows[^1].Away - s_rows[0].Away;
        for (int column = 0; column < k_columns; column++)
        {
            float share = column / (k_columns - 1f), x = middle + (2 * share - 1) * k_reach * shorter, height = country.HeightOfTrack(x);
            for (int row = 0; row < s_rows.Length; row++)
            {
                var (away, higher) = s_rows[row];
                m_corners[row * k_columns + column] = new(new Vector3(x, height + higher, away), new Vector2(share, (s_rows[^1].Away - away) / wide));
            }
        }
        stain.Spread(m_corners, k_columns);
        stain.Picture = m_picture;
    }
}
