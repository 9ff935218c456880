using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>
/// Paint on the road, bent along its slope. Before each gap without a bridge there are arrows: here one needs speed. On long climbs fans have painted their mascots.
/// </summary>
internal sealed class PaintStrip(SceneObject parent, Country country, IGroundLine line) : SceneryStrip(k_far, k_width)
{
    private const float k_far = 5, k_width = 24;
    private const int k_most = 2;           // paintings on one piece
    private const int k_columns = 17;
    private const float k_reach = 8;        // from the middle of a painting to its ends
    private const float k_rising = 0.2f, k_bare = 16, k_step = 2;       // a climb is so steep, and has a mascot on each stretch of this length

    /// <summary>Across the road from its near edge, which is higher than the lanes, as is the ridge between them in most worlds: the distance from its middle, and the height.</summary>
    private static readonly (float Away, float Height)[] s_rows =
        [(-6.6f, 0.12f), (-5.6f, 0.05f), (-2.4f, 0.05f), (-1.2f, 0.13f), (1.2f, 0.13f), (2.4f, 0.05f), (5.6f, 0.05f), (6.6f, 0.12f)];

    private static readonly string[] s_mascots = ["frog", "rabbit", "bear", "chick", "pig"];

    private readonly StainCorner[] m_corners = new StainCorner[k_columns * s_rows.Length];
    private readonly (float Middle, Texture? Picture)[] m_paintings = [.. Choose(country, line).Select(chosen =>
        (chosen.Middle, parent.World.Resources.Find<Texture>($"marks/{chosen.Picture}")))];

    protected override float Margin => k_reach;

    protected override SceneObject Make() => parent.World.Create("Paint", piece =>
    {
        for (int i = 0; i < k_most; i++) piece.World.Create("Painting", static painting => painting.Add<Stain>(), piece);
    }, parent);

    protected override void Fill(SceneObject piece, float left)
    {
        int used = 0;
        foreach (var (middle, picture) in m_paintings)
            if (middle >= left && middle < left + k_width && used < k_most) Lay(middle, picture, piece.Children[used++].Require<Stain>());
        for (int i = 0; i < k_most; i++) piece.Children[i].SetActive(i < used);
    }

    private static IEnumerable<(float Middle, string Picture)> Choose(Country country, IGroundLine line)
    {
        float[] arrows = [.. line.Jumps.Select(static brink => brink - k_reach).Where(middle => line.IsRoad(middle - k_reach))];
        foreach (float middle in arrows) yield return (middle, "arrows");
        int turn = (int)(country.Landscape / 100);
        for (float foot = line.Start, x = foot; x < line.End; x += k_step)
        {
            if (!line.IsRoad(x) || country.SlopeOfTrack(x) < k_rising || arrows.Any(middle => MathF.Abs(x - middle) < k_reach)) foot = x;
            if (x - foot < k_bare) continue;
            yield return ((foot + x) / 2, s_mascots[turn++ % s_mascots.Length]);
            foot = x;
        }
    }

    private void Lay(float middle, Texture? picture, Stain stain)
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
        stain.Picture = picture;
    }
}
