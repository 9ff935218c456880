/*
 * Hangs a fixed number of blurred lights over the distant land on each piece. Make creates the
 * lamps once, and Fill only moves them and gives them new sizes and colours, drawn from numbers
 * that are seeded by the piece's place.
 */
using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>Lights of houses and lanterns in the distance, which are lit when it is dark.</summary>
public sealed class LampStrip(SceneObject parent, Country country) : SceneryStrip(k_far, k_width)
{
    /// <summary>The value of the air's lamps from which they are lit.</summary>
    public const float k_dark = 0.9f;

    private const float k_near = 40, k_far = 80, k_width = 40, k_lowest = 1.5f, k_highest = 12, k_size = 340;
    private const int k_lamps = 9;

    private static readonly Color[] s_colors = [.. new uint[] { 0xffe2a0, 0xffc46c, 0xfff0cc, 0xff9c7c }.Select(color => Color.Rgb(color))];

    private readonly SeededRandom m_random = new();

    protected override SceneObject Make() => parent.World.Create("Lamps", piece =>
    {
        for (int i = 0; i < k_lamps; i++) piece.World.Create("Lamp", piece).Add<BokehController>();
    }, parent);

    protected override void Fill(SceneObject piece, float left)
    {
        // The same place gets the same lamps again, as long as the draws below keep their number
        // and order.
        m_random.Begin((ulong)(long)(left + country.Landscape));
        foreach (var lamp in piece.Children)
        {
            float x = left + m_random.Share() * k_width, depth = m_random.Between(k_near, k_far);
            // The height is added to that of the land, so lamps follow the hills.
            lamp.Position = new Vector3(x, country.HeightAt(x, depth) + m_random.Between(k_lowest, k_highest), depth);
            var bokeh = lamp.Require<BokehController>();
            // Each lamp has a size and colour of its own, with sizes from 204 to 408.
            bokeh.m_overrideGlobalValues = true;
            bokeh.m_endSize = k_size * m_random.Between(0.6f, 1.2f);
            bokeh.m_color = m_random.Pick(s_colors) with { A = m_random.Between(0.25f, 0.55f) };
        }
    }
}
