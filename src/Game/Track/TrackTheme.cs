using Engine;

namespace BobbleRally;

/// <summary>Builds the parts of obstacles with the models of one world. Obstacles use it so that the same code works for all worlds.</summary>
/// <param name="environment">The beginning of this world's template names, as in "ForestLoop".</param>
/// <param name="models">The ending of this world's model names, as in "loop_forest".</param>
/// <param name="surface">How the ground looks.</param>
internal sealed class TrackTheme(World world, string environment, string models, GroundData surface)
{
    public World World => world;

    public string Environment => environment;

    /// <summary>The model of a ground tile.</summary>
    public string Tile => TileOf("ground");

    /// <summary>The model of a tile that is laid in a row. At quality 0 it is a simpler one.</summary>
    public string TileOf(string part) => ModelOf(part) + (world.Quality == 0 ? "_low" : "");

    public string ModelOf(string part) => $"models/{part}_{models}";

    /// <param name="suffix">The template's name without the world at its beginning.</param>
    public void Add(string suffix, Action<SceneObject> build) => world.Templates.Add(environment + suffix, build);

    /// <summary>Adds this world's model of the part.</summary>
    public ModelView AddModel(SceneObject whole, string part, Pose? place = null) => AddPlainModel(whole, $"{part}_{models}", place);

    /// <summary>Adds a model that is the same in all worlds.</summary>
    public static ModelView AddPlainModel(SceneObject whole, string model, Pose? place = null)
    {
        var view = whole.World.Create(model, _ => { }, whole, place).Add<ModelView>();
        view.Model = $"models/{model}";
        return view;
    }

    /// <summary>Adds the visible part of level ground.</summary>
    public ModelView AddGround(SceneObject whole, float from, float length, float height = 0)
    {
        var view = AddGroundView(world.Create("Ground", _ => { }, whole, Pose.At(from, height)));
        view.Mesh = FlatGround.Find(world, Tile, length);
        return view;
    }

    public ModelView AddGroundView(SceneObject ground)
    {
        ground.Layer = "Ground Mesh";
        var view = ground.Add<ModelView>();
        view.Look = Look.Terrain with { Grain = surface.Grain, IsRoad = true };
        view.CastsShadow = false;
        return view;
    }
}
