// What the track of a world is built of, by the names under which the level looks for it: "ForestCheckpoint". Every template brings
// its own floor, which fits level ground on both sides.
//   TrackTemplates          ground, ravines and checkpoints
//   TrackTemplates.Start     the start line, and the land around the track
//   TrackTemplates.Crowd     who watches at start and finish
//   TrackTemplates.Rides     boosters and rope bridges
//   TrackTemplates.Loops     one ring, two, or a quarter of one
using System.Numerics;
using Engine;

namespace BobbleRally;

internal sealed partial class TrackTemplates
{

    // The wall of a ravine is cut back below its edge, so that a bridge can swing beside it.
    private const float k_cutBack = 0.4f, k_lip = 0.15f, k_wallDepth = 14;

    private readonly World m_world;
    private readonly string m_environment, m_theme;

    private TrackTemplates(World world, string environment, string theme) => (m_world, m_environment, m_theme) = (world, environment, theme);

    public static void AddTo(World world)
    {
        foreach (string name in EnvironmentData.AllNames(world))
            if (EnvironmentData.Find(world, name) is { Track: { } theme }) new TrackTemplates(world, name, theme).Add();
    }

    private string Tile => $"models/ground_{m_theme}{(m_world.Quality == 0 ? "_low" : "")}";

    private void Add()
    {
        Add("Tile", tile => AddGroundView(tile).Model = $"models/ground_{m_theme}");
        Add("TileLow", tile => AddGroundView(tile).Model = $"models/ground_{m_theme}_low");
        Add("Ravine", BuildRavine);
        Add("Checkpoint", BuildCheckpoint);
        AddStart();
        AddRides();
        AddLoops();
    }

    private void Add(string kind, Action<SceneObject> build) => m_world.Templates.Add(m_environment + kind, build);

    private void BuildRavine(SceneObject ravine)
    {
        AddModel(ravine, $"cliff_{m_theme}").Look = Look.Terrain;
        var edge = ravine.Add<RavineEdge>();
        (edge.m_brink, edge.m_sign) = (AddModel(ravine, $"brink_{m_theme}").Owner, AddModel(ravine, $"sign_{m_theme}").Owner);
        edge.m_brink.Require<ModelView>().Look = Look.Terrain;
        ravine.AddFloor(Vector2.Zero, new(-k_cutBack, -k_lip), new(-k_cutBack, -k_wallDepth));
        ravine.Add<BridgeMarker>();
    }

    private void BuildCheckpoint(SceneObject checkpoint)
    {
        AddGround(checkpoint, from: 0, length: 10);
        checkpoint.AddFloor(Vector2.Zero, new(10, 0));
        AddModel(checkpoint, $"checkpoint_{m_theme}");
        AddCrowd(checkpoint, middle: 5.3f);
    }

    /// <summary>What is seen of level ground.</summary>
    private ModelView AddGround(SceneObject part, float from, float length, float height = 0)
    {
        var view = AddGroundView(part.World.Create("Ground", _ => { }, part, Pose.At(from, height)));
        view.Mesh = FlatGround.Find(m_world, Tile, length);
        return view;
    }

    private static ModelView AddGroundView(SceneObject ground)
    {
        ground.Layer = "Ground Mesh";
        var view = ground.Add<ModelView>();
        (view.Look, view.CastsShadow) = (Look.Terrain, false);
        return view;
    }

    private static ModelView AddModel(SceneObject part, string model, Pose? place = null)
    {
        var view = part.World.Create(model, _ => { }, part, place).Add<ModelView>();
        view.Model = $"models/{model}";
        return view;
    }
}
