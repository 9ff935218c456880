using System.Collections;
using System.Numerics;
using Engine;

namespace BobbleRally.Studio;

/// <summary>Shows a track as a race does, from where the vehicle would be.</summary>
internal sealed class Flight : Component
{
    private const float k_lane = -3.9f, k_settling = 1.5f;

    private Level m_level = null!;
    private string m_file = "";
    private float m_step;

    public static void Over(string track, string folder, float step, int quality)
    {
        Directory.CreateDirectory(folder);
        using var world = new World(new WorldSetup { ContentFolder = "content", Quality = quality });
        using var visit = world.Enter();
        CollisionLayers.SetUp(world);
        TrackTemplates.AddTo(world);
        using var window = new Window(world, new WindowSetup { Title = track, IsUncapped = true });
        var level = Level.Create(world, track) ?? throw new InvalidOperationException($"There is no track \"{track}\".");
        world.Create("Camera", camera =>
        {
            camera.Add<Camera>();
            var flight = camera.Add<Flight>();
            (flight.m_level, flight.m_file, flight.m_step) = (level, Path.Combine(folder, track), step);
        });
        window.Run();
    }

    protected override void OnStarted() => Run(Fly());

    private IEnumerator Fly()
    {
        for (float x = -5; x < m_level.Line!.End + m_step; x += m_step)
        {
            Look(x);
            yield return Wait.Seconds(k_settling);
            yield return World.Screen.SaveScreenshot($"{m_file}-{x + 5:0000}.png");
        }
        World.WantsToQuit = true;
    }

    private void Look(float x)
    {
        m_level.m_playerPosition = x;
        float ground = m_level.Line!.HeightAt(x);
        Owner.Pose = Pose.Looking(new Vector3(x + 5.6f, ground + 5.4f, k_lane - 18.5f), new Vector3(x + 5, ground + 3.7f, k_lane));
        Owner.Jump();
    }
}
