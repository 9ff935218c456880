using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>The ground before the start, with its barrier, and the run-off behind the finish.</summary>
internal static class StartTemplates
{
    // The x of the barrier, which is straw bales or the plate that pushes. The invisible wall above it is further back, as mascots swing over the barrier.
    private const float k_bales = -13, k_plate = -8.2f, k_barrierHeight = 1.75f, k_wall = -14.8f, k_wallHeight = 6;
    private const float k_runOff = 96, k_endOfWorld = 2000;

    public static void AddTo(TrackTheme theme)
    {
        theme.Add("Startline", start => BuildStart(start, theme, "startline", k_bales));
        theme.Add("Launcher", start => BuildStart(start, theme, "launcher", k_plate));
        theme.Add("RunOff", runOff =>
        {
            theme.AddGround(runOff, from: 0, k_runOff);
            runOff.AddFloor(Vector2.Zero, new(k_endOfWorld, 0));
        });
    }

    /// <param name="barrier">The x to which vehicles can roll back.</param>
    private static void BuildStart(SceneObject start, TrackTheme theme, string model, float barrier)
    {
        var line = start.Add<StartlineSection>();
        line.m_startPlatform = theme.World.Create("Platform", platform =>
        {
            theme.AddModel(platform, model);
            Crowd.AddTo(platform, middle: -0.9f).MakesRoom = true;       // before the vehicle, not behind its mascot
            platform.AddFloor(new(k_wall, k_wallHeight), new(k_wall, k_barrierHeight), new(barrier, k_barrierHeight), new(barrier, 0), Vector2.Zero);
        }, start);
        line.Lights = theme.AddModel(start, "lights");
        line.m_startStructure = line.Lights?.Owner;
        line.m_ground = theme.AddGround(start, -StartlineSection.k_length, StartlineSection.k_length);
        line.m_tile = theme.Tile;
    }
}
