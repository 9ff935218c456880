using System.Collections;
using System.Numerics;
using Engine;

namespace BobbleRally.Studio;

/// <summary>Shows tracks as a race does, from where the vehicle would be.</summary>
internal sealed class Flight : Component
{
    private const float k_lane = -Course.k_lane, k_start = -5, k_settling = 0.5f;
    private const float k_falling = 3;          // seconds until the air is full of what falls

    private string[] m_tracks = [];
    private string m_folder = "";
    private float m_step;
    private Func<Flight, IEnumerator> m_way = null!;

    public static void Over(string[] tracks, string folder, float step, int quality) => Begin(tracks, folder, step, quality, flight => flight.Fly());

    /// <summary>One place of a track in every mood of its world.</summary>
    public static void Through(string track, string folder, float place, int quality) => Begin([track], folder, place, quality, flight => flight.ChangeMoods());

    private static void Begin(string[] tracks, string folder, float step, int quality, Func<Flight, IEnumerator> way)
    {
        Directory.CreateDirectory(folder);
        using var world = new World(new WorldSetup { ContentFolder = "content", Quality = quality });
        using var visit = world.Enter();
        CollisionLayers.SetUp(world);
        TrackTemplates.AddTo(world);
        using var window = new Window(world, new WindowSetup { Title = "Flight", IsUncapped = true });
        world.Create("Camera", camera =>
        {
            camera.Add<Camera>();
            var flight = camera.Add<Flight>();
            flight.m_tracks = tracks;
            flight.m_folder = folder;
            flight.m_step = step;
            flight.m_way = way;
        });
        window.Run();
    }

    protected override void OnStarted() => Run(m_way(this));

    private IEnumerator Fly()
    {
        foreach (string track in m_tracks)
        {
            if (Level.Create(World, track) is not { } level) continue;
            for (float x = k_start; x < level.Line!.End; x += m_step)
            {
                Look(level, x);
                yield return Wait.Seconds(k_settling);
                yield return World.Screen.SaveScreenshot(Path.Combine(m_folder, $"{track}-{x - k_start:0000}.png"));
                Console.WriteLine($"{track} {x - k_start:0000}: {World.Screen.Statistics.Triangles:N0} triangles in {World.Screen.Statistics.DrawCalls} calls");
            }
            level.Owner.Destroy();
        }
        World.WantsToQuit = true;
    }

    private IEnumerator ChangeMoods()
    {
        var level = Level.Create(World, m_tracks[0]) ?? throw new ArgumentException($"There is no track \"{m_tracks[0]}\".");
        string world = level.m_environmentType.Name;
        Look(level, m_step);
        yield return Wait.Seconds(k_settling);
        foreach (string mood in MoodData.AllNames(World).Where(mood => mood.StartsWith(world, StringComparison.Ordinal)))
        {
            World.Find<Scenery>()!.Lay(world, level.Line!, MoodData.Find(World, mood), level.Track.FindJourney());
            yield return Wait.Seconds(k_falling);
            yield return World.Screen.SaveScreenshot(Path.Combine(m_folder, $"{mood}.png"));
        }
        World.WantsToQuit = true;
    }

    private void Look(Level level, float x)
    {
        level.m_playerPosition = x;
        float ground = level.Line!.HeightAt(x);
        Owner.Pose = Pose.Looking(new Vector3(x + 5.6f, ground + 6.4f, k_lane - 19), new Vector3(x + 5, ground + 4.3f, k_lane));
        Owner.Jump();
    }
}
