using System.Collections;
using System.Numerics;
using Engine;

namespace BobbleRally.Studio;

/// <summary>Pictures for popups: the worlds, one for each set, in front of which they show vehicles, and the scenes that toys play there.</summary>
internal sealed class Backdrop : Component
{
    private const int k_width = 520, k_height = 560, k_finer = 2;
    private const float k_settling = 3, k_ahead = 18, k_wide = 5.4f, k_high = 5.1f;

    internal const string k_prefix = "topic_";

    private static readonly Blur s_lens = new(Start: 24, End: 90, Size: 0.004f);

    private string[] m_scenes = [];

    /// <param name="Set">The picture is named after it.</param>
    /// <param name="Sight">Of its world: what stands behind the road.</param>
    private sealed record View(string Set, string Stage, string Mood, string Sight, float Place = -27, float Aside = 0);

    private static readonly View[] s_views =
    [
        new("SET_FOREST", "Forest1", "ForestHighNoon", "castle", Aside: -2),
        new("SET_CANYON", "Canyon1", "CanyonRedNoon", "arch"),
        new("SET_CITY", "City1", "CityCherryBoulevard", "clocktower"),
        new("SET_NIGHT", "Forest1", "ForestLanternFair", "fair"),
        new("SET_MINES", "Canyon1", "CanyonCopperEvening", "pithead"),
        new("SET_LIGHTS", "City1", "CityMidnightFireworks", "fair"),
    ];

    /// <param name="scenes">The models of what popups are about.</param>
    public static void TakeAll(string[] scenes)
    {
        using var world = new World(new WorldSetup { ContentFolder = "content", Quality = 2 });
        using var visit = world.Enter();
        CollisionLayers.SetUp(world);
        TrackTemplates.AddTo(world);
        using var window = new Window(world,
            new WindowSetup { Title = "Backdrops", Width = k_finer * k_width, Height = k_finer * k_height, IsUncapped = true });
        world.Create("Camera", camera =>
        {
            var lens = camera.Add<Camera>();
            lens.FieldOfView = 28;
            lens.Blur = s_lens;
            camera.Add<Backdrop>().m_scenes =
                [.. scenes.Where(static model => model.StartsWith(k_prefix, StringComparison.Ordinal)).Select(static model => model[k_prefix.Length..])];
        });
        window.Run();
    }

    protected override void OnStarted() => Run(TakeEach());

    private IEnumerator TakeEach()
    {
        foreach (var view in s_views)
        {
            var level = Level.Create(World, view.Stage)!;
            level.m_playerPosition = view.Place;
            World.Find<Scenery>()!.Lay(level.m_environmentType.Name, level.Line!, MoodData.Find(World, view.Mood),
                new Journey([(view.Place + view.Aside - k_ahead, view.Sight)], []));
            var road = new Vector3(view.Place, level.Line!.HeightAt(view.Place), -Course.k_lane);
            Owner.Pose = Pose.Looking(road + new Vector3(0, 3.5f, -14), road + new Vector3(0, 2.8f, 0));
            Owner.Jump();
            yield return Wait.Seconds(k_settling);
            yield return Take($"worlds/{view.Set}");
            foreach (string scene in m_scenes.Where(scene => ((Topic)scene).World == view.Set)) yield return TakeToys(scene, road);
            level.Owner.Destroy();
            yield return null;
        }
        World.WantsToQuit = true;
    }

    /// <summary>As large as there is room.</summary>
    private IEnumerator TakeToys(string topic, Vector3 road)
    {
        var toys = World.Create(topic, toys => toys.Add<ModelView>().Model = $"models/{k_prefix}{topic}");
        var bounds = toys.Require<ModelView>().FindMesh()!.Bounds;
        float size = MathF.Min(k_wide / bounds.Size.X, k_high / bounds.Size.Y);
        toys.LocalPose = new Pose(road - size * bounds.Center.X * Vector3.UnitX, Quaternion.Identity, new Vector3(size));
        yield return Take($"topics/{topic}");
        toys.Destroy();
    }

    /// <summary>Twice as large first, so that no edge has steps.</summary>
    private IEnumerator Take(string name)
    {
        string file = $"content/pictures/{name}.png";
        yield return null;
        yield return World.Screen.SaveScreenshot(file);
        PngFile.Halve(file);
    }
}
