using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>What lies flat on the road, such as shadows and old paint. Each mark is bent along the slope on which it lies.</summary>
/// <param name="choose">Says where the marks are. It may make garbage.</param>
internal sealed class MarkStrip(SceneObject parent, Country country, Func<RoadMark[]> choose) : SceneryStrip(k_far, k_width)
{
    private const float k_far = 5, k_width = 24;
    private const int k_most = 3;           // marks on one piece
    private const int k_columns = 17;

    /// <summary>Across the road from its near edge, which is higher than the lanes, as is the ridge between them in most worlds: the distance from its middle, and the height.</summary>
    private static readonly (float Away, float Height)[] s_rows =
        [(-6.6f, 0.12f), (-5.6f, 0.05f), (-2.4f, 0.05f), (-1.2f, 0.13f), (1.2f, 0.13f), (2.4f, 0.05f), (5.6f, 0.05f), (6.6f, 0.12f)];

    private readonly StainCorner[] m_corners = new StainCorner[k_columns * s_rows.Length];
    private readonly Dictionary<string, Texture?> m_pictures = [];
    private RoadMark[]? m_marks;

    protected override float Margin => RoadMark.k_reach;

    /// <summary>Lets all marks be chosen anew.</summary>
    public void Forget()
    {
        m_marks = null;
        TakeUp();
    }

    protected override SceneObject Make() => parent.World.Create("Marks", piece =>
    {
        for (int i = 0; i < k_most; i++) piece.World.Create("Mark", static mark => mark.Add<Stain>(), piece);
    }, parent);

    protected override void Fill(SceneObject piece, float left)
    {
        m_marks ??= Choose();
        int used = 0;
        foreach (var mark in m_marks)
            if (mark.X >= left && mark.X < left + k_width && used < k_most) Lay(mark, piece.Children[used++].Require<Stain>());
        for (int i = 0; i < k_most; i++) piece.Children[i].SetActive(i < used);
    }

    /// <summary>Before the race, with all pictures, as reading one takes a moment.</summary>
    private RoadMark[] Choose()
    {
        var marks = choose();
        foreach (var mark in marks) m_pictures.TryAdd(mark.Picture, parent.World.Resources.Find<Texture>($"marks/{mark.Picture}"));
        return marks;
    }

    private void Lay(RoadMark mark, Stain stain)
    {
        float slope = country.SlopeOfTrack(mark.X), shorter = 1 / MathF.Sqrt(1 + slope * slope);
        float wide = s_rows[^1].Away - s_rows[0].Away;
        for (int column = 0; column < k_columns; column++)
        {
            float share = column / (k_columns - 1f), x = mark.X + (2 * share - 1) * RoadMark.k_reach * shorter, height = country.HeightOfTrack(x);
            for (int row = 0; row < s_rows.Length; row++)
            {
                var (away, higher) = s_rows[row];
                m_corners[row * k_columns + column] = new(new Vector3(x, height + higher, away), new Vector2(share, (s_rows[^1].Away - away) / wide));
            }
        }
        stain.Spread(m_corners, k_columns);
        stain.Picture = m_pictures[mark.Picture];
    }
}
