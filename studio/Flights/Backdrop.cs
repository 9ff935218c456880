using System.Collections;
using System.Numerics;
using Engine;

namespace BobbleRally.Studio;

/// <summary>Pictures of the worlds, one for each set, in front of which popups show vehicles and toys.</summary>
internal sealed class Backdrop : Component
{
    private const int k_width = 520, k_height = 560;
    private const float k_settling = 3, k_ahead = 18;

    private static readonly Blur s_lens = new(Start: 24, End: 90, Size: 0.004f);

    private string m_folder = "";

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

    public static void TakeAll(string folder)
    {
        Directory.CreateDirectory(folder);
        using var world = new World(new WorldSetup { ContentFolder = "content", Quality = 2 });
        using var visit = world.Enter();
        CollisionLayers.SetUp(world);
        TrackTemplates.AddTo(world);
        using var window = new Window(world, new WindowSetup { Title = "Backdrops", Width = k_width, Height = k_height, IsUncapped = true });
        world.Create("Camera", camera =>
        {
            var lens = camera.Add<Camera>();
            lens.FieldOfView = 34;
            lens.Blur = s_lens;
            camera.Add<Backdrop>().m_folder = folder;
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
            Owner.Pose = Pose.Looking(road + new Vector3(0, 3.6f, -14), road + new Vector3(0, 3.5f, 0));
            Owner.Jump();
            yield return Wait.Seconds(k_settling);
            yield return World.Screen.SaveScreenshot(Path.Combine(m_folder, view.Set + ".png"));
            level.Owner.Destroy();
            yield return null;
        }
        World.WantsToQuit = true;
    }
}
