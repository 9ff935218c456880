using System.Collections;
using System.Numerics;
using Engine;

namespace BobbleRally.Studio;

/// <summary>Pictures of places for popups, before which toys and vehicles stand.</summary>
internal sealed class Backdrop : Component
{
    // Popups show them larger, and softer than the toys before them.
    private const int k_width = 520, k_height = 220, k_finer = 2, k_blur = 1;
    private const float k_settling = 3, k_ahead = 18, k_place = -31, k_marks = -24;     // the last: no tyres have left marks in the picture

    /// <summary>Whole worlds that players can buy. Their sights stand further left, so that no paper hides them.</summary>
    private static readonly Venue[] s_worlds = [Move("SET_CANYON", 10), Move("SET_CITY", 2), Move("SET_NIGHT", 10), Move("SET_MINES", 6), Move("SET_LIGHTS", 8)];

    private static readonly Vector3 s_toLamp = new(-0.8f, 0.9f, -1);

    private bool m_isFar;

    /// <param name="isFar">Takes the worlds instead of the places, from above their road.</param>
    public static void TakeAll(bool isFar)
    {
        var (width, height) = isFar ? (800, 378) : (k_width, k_height);
        using var world = new World(new WorldSetup { ContentFolder = "content", Quality = 2 });
        using var visit = world.Enter();
        CollisionLayers.SetUp(world);
        TrackTemplates.AddTo(world);
        using var window = new Window(world,
            new WindowSetup { Title = "Backdrops", Width = k_finer * width, Height = k_finer * height, IsUncapped = true });
        world.Create("Camera", camera =>
        {
            camera.Add<Camera>().FieldOfView = isFar ? 34 : 28;
            camera.Add<Backdrop>().m_isFar = isFar;
        });
        window.Run();
    }

    /// <summary>As it is in one of the places, but from before the toys, so that no half of a face lies in the dark.</summary>
    public static void Light(SceneObject owner, string place)
    {
        var view = Venue.Of(place);
        var air = EnvironmentData.Find(owner.World, view.Environment)!.AirIn(MoodData.Find(owner.World, view.Mood));
        owner.GetOrAdd<SceneLighting>().Show(air with { ToSun = s_toLamp }, null);
        owner.Require<Atmosphere>().CornerFade = Vector2.UnitY;      // the models have their own shade
    }

    protected override void OnStarted() => Run(TakeEach());

    private IEnumerator TakeEach()
    {
        foreach (var view in m_isFar ? s_worlds : Venue.All)
        {
            var level = Level.Create(World, view.Environment + "1")!;
            level.m_playerPosition = k_place;
            if (m_isFar)
            {
                // Nothing but a road.
                level.Track.StartlineSection?.Owner.Destroy();
                view.LayRoad(level.Owner, new Vector3(k_place + k_marks, level.Line!.HeightAt(k_place), 0));
            }
            var land = World.Find<Scenery>()!;
            land.Lay(level.m_environmentType.Name, level.Line!, MoodData.Find(World, view.Mood),
                new Journey([(k_place + view.Aside - k_ahead, view.Sight)], []));
            land.Owner.Require<Atmosphere>().CornerFade = Venue.Shade;
            foreach (var birds in World.FindAll<Flock>().ToArray()) birds.Owner.Destroy();        // popups cut them off
            var road = new Vector3(k_place, level.Line!.HeightAt(k_place), -Course.k_lane);
            Owner.Pose = m_isFar
                ? Pose.Looking(road + new Vector3(7, 9, -27), road + new Vector3(7, 8.5f, 0))
                : Pose.Looking(road + new Vector3(0, 3.5f, -14), road + new Vector3(0, 2.8f, 0));
            Owner.Jump();
            yield return Wait.Seconds(k_settling);
            yield return Take($"content/pictures/worlds/{(m_isFar ? "far/" : "")}{view.Name}.png");
            level.Owner.Destroy();
            yield return null;
        }
        World.WantsToQuit = true;
    }

    private static Venue Move(string name, float aside)
    {
        var view = Venue.Of(name);
        return view with { Aside = view.Aside - aside };
    }

    /// <summary>Twice as large first, so that no edge has steps.</summary>
    private IEnumerator Take(string file)
    {
        yield return null;
        yield return World.Screen.SaveScreenshot(file);
        PngFile.Halve(file);
        if (!m_isFar) PngFile.Blur(file, k_blur);
    }
}
