/*
 * Registers the start line in two kinds, the scenery and the run-off. Both starts come from
 * BuildStart and differ only in their model and in how far back the barrier stands. The platform
 * with its model, crowd and floor is a child of its own, apart from the lights and the ground.
 */
using System.Numerics;
using Engine;

namespace BobbleRally;

internal sealed partial class TrackTemplates
{
    // Bales of straw, or the plate that pushes. The wall above them, which nobody sees, stands back: mascots swing over them.
    private const float k_bales = -13, k_plate = -8.2f, k_barrierHeight = 1.75f, k_wall = -14.8f, k_wallHeight = 6;
    private const float k_runOff = 96, k_endOfWorld = 2000;

    private void AddStart()
    {
        Add("Startline", start => BuildStart(start, "startline", k_bales));
        Add("Launcher", start => BuildStart(start, "launcher", k_plate));
        Add("Background", land => land.Add<Scenery>());
        Add("RunOff", BuildRunOff);
    }

    /// <param name="barrier">Vehicles roll back as far as this.</param>
    private void BuildStart(SceneObject start, string model, float barrier)
    {
        var line = start.Add<StartlineSection>();
        line.m_startPlatform = m_world.Create("Platform", platform =>
        {
            AddModel(platform, $"{model}_{m_theme}");
            AddCrowd(platform, middle: -4.6f);
            // Down the wall to 1.75, along a ledge to the barrier, down to the track and on to x =
            // 0. For the launcher, the ledge runs from -14.8 to -8.2.
            platform.AddFloor(new(k_wall, k_wallHeight), new(k_wall, k_barrierHeight), new(barrier, k_barrierHeight), new(barrier, 0), Vector2.Zero);
        }, start);
        line.Lights = AddModel(start, $"lights_{m_theme}");
        line.m_startStructure = line.Lights?.Owner;
        (line.m_ground, line.m_tile) = (AddGround(start, -StartlineSection.k_length, StartlineSection.k_length), Tile);
    }

    private void BuildRunOff(SceneObject runOff)
    {
        AddGround(runOff, from: 0, k_runOff);
        // The floor runs on to x = 2000, although ground is drawn for the first 96 only.
        runOff.AddFloor(Vector2.Zero, new(k_endOfWorld, 0));
    }
}
