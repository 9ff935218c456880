/*
 * Make gives each piece a land object and a water child, both with empty meshes, and Fill rebuilds
 * them for a new left edge. One builder serves all pieces, and its sampled heights and water
 * levels are overwritten by each FillLand, so pieces must be filled one after another.
 */
using Engine;

namespace BobbleRally;

/// <summary>The land of one band, and the water in it.</summary>
public sealed class LandStrip(SceneObject parent, Country country, LandBand band, LandData data) : SceneryStrip(band.Far, band.Width)
{
    private readonly LandPiece m_builder = new(country, band);
    private readonly float m_land = Palette.Of(parent.World).PlaceOf(data.Colours);
    private readonly float m_water = Palette.Of(parent.World).PlaceOf(country.HasCloudSea ? "cloud" : "water");

    protected override SceneObject Make() => parent.World.Create("Land", land =>
    {
        Show(land, Look.Terrain with { Grain = data.HasLayers ? 0.35f : 1, HasLayers = data.HasLayers });
        land.Add<Ridges>();
        Show(land.World.Create("Water", land), country.HasCloudSea ? Look.CloudSea : Look.Water);
    }, parent);

    protected override void Fill(SceneObject piece, float left)
    {
        // Make creates the water as the land's child, so it is found here by position.
        var water = piece.Children[0];
        var land = piece.Require<ModelView>().Mesh!;
        m_builder.FillLand(land, left, m_land, data);
        // The ridges are laid from the finished land mesh.
        piece.Require<Ridges>().Lay(land);
        water.SetActive(m_builder.FillWater(water.Require<ModelView>().Mesh!, left, m_water));
    }

    private static void Show(SceneObject place, Look look)
    {
        var view = place.Add<ModelView>();
        view.Mesh = new Mesh();
        view.Look = look;
        view.CastsShadow = false;
    }
}
