using Engine;

namespace BobbleRally;

/// <summary>What the track of one world is built of. Whoever builds an obstacle asks here for its parts, and so builds it for all worlds.</summary>
/// <param name="environment">Templates begin with it: "ForestLoop".</param>
/// <param name="models">Models end with it: "loop_forest".</param>
internal sealed class TrackTheme(World world, string environment, string models)
{
    public World World => world;

    public string Environment => environment;

    /// <summary>The model of a piece of ground.</summary>
    public string Tile => TileOf("ground");

    /// <summary>A model that is laid in a row. At the plainest quality it is the leaner one.</summary>
    public string TileOf(string part) => ModelOf(part) + (world.Quality == 0 ? "_low" : "");

    public string ModelOf(string part) => $"models/{part}_{models}";

    /// <param name="suffix">Of the template, after the name of the world.</param>
    public void Add(string suffix, Action<SceneObject> build) => world.Templates.Add(environment + suffix, build);

    /// <summary>As this world has it.</summary>
    public ModelView AddModel(SceneObject whole, string part, Pose? place = null) => AddPlainModel(whole, $"{part}_{models}", place);

    /// <summary>The same in all worlds.</summary>
    public static ModelView AddPlainModel(SceneObject whole, string model, Pose? place = null)
    {
        var view = whole.World.Create(model, _ => { }, whole, place).Add<ModelView>();
        view.Model = $"models/{model}";
        return view;
    }

    /// <summary>What is seen of level ground.</summary>
    public ModelView AddGround(SceneObject whole, float from, float length, float height = 0)
    {
        var view = AddGroundView(world.Create("Ground", _ => { }, whole, Pose.At(from, height)));
        view.Mesh = FlatGround.Find(world, Tile, length);
        return view;
    }

    public static ModelView AddGroundView(SceneObject ground)
    {
        ground.Layer = "Ground Mesh";
        var view = ground.Add<ModelView>();
        view.Look = Look.Terrain;
        view.CastsShadow = false;
        return view;
    }
}
