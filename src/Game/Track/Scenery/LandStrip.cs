/*
 * Makes pieces of land, each with its water as a child, and fills their meshes for a given left
 * edge. Fill takes the water as the piece's first child, so Make must not create another child
 * before it.
 */
using Engine;

namespace BobbleRally;

/// <summary>The land itself, and the water in it.</summary>
public sealed class LandStrip(SceneObject parent, Country country, LandBand band, EnvironmentData data) : SceneryStrip(band.Far, band.Width)
{
    private const int k_waterColumn = 33;       // of the palette

    private readonly LandPiece m_builder = new(country, band);

    protected override SceneObject Make() => parent.World.Create("Land", land =>
    {
        Show(land, Look.Terrain with { Grain = 1 });
        Show(land.World.Create("Water", land), Look.Water);
    }, parent);

    protected override void Fill(SceneObject piece, float left)
    {
        var water = piece.Children[0];
        m_builder.FillLand(piece.Require<ModelView>().Mesh!, left, data.LandColumn, data.LandTop);
        // A country with infinite WaterDepth has no water, so FillWater is skipped and the child
        // hidden. Otherwise FillWater's result decides whether this piece shows any.
        water.SetActive(country.WaterDepth < float.PositiveInfinity && m_builder.FillWater(water.Require<ModelView>().Mesh!, left, k_waterColumn));
    }

    private static void Show(SceneObject place, Look look)
    {
        var view = place.Add<ModelView>();
        (view.Mesh, view.Look, view.CastsShadow) = (new Mesh(), look, false);
    }
}
