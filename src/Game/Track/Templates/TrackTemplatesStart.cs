/*
 * Registers two start lines that differ only in the model, the scenery and the run-off. BuildStart
 * puts ground and floor on a child platform, and the model on the start itself.
 */
using System.Numerics;
using Engine;

namespace BobbleRally;

internal sealed partial class TrackTemplates
{
    private const float k_behindStart = 48, k_barrier = -13, k_barrierHeight = 6;
    private const float k_runOff = 96, k_endOfWorld = 2000;

    private void AddStart()
    {
        Add("Startline", start => BuildStart(start, "startline"));
        Add("Launcher", start => BuildStart(start, "launcher"));
        Add("Background", land => land.Add<Scenery>());
        Add("RunOff", BuildRunOff);
    }

    private void BuildStart(SceneObject start, string model)
    {
        var line = start.Add<StartlineSection>();
        line.m_startPlatform = m_world.Create("Platform", platform =>
        {
            AddGround(platform, -k_behindStart, k_behindStart);
            // A wall 6 high at x = -13, then level floor up to x = 0, where the drawn ground ends
            // as well.
            platform.AddFloor(new(k_barrier, k_barrierHeight), new(k_barrier, 0), Vector2.Zero);
        }, start);
        line.m_startStructure = AddModel(start, $"{model}_{m_theme}").Owner;
    }

    private void BuildRunOff(SceneObject runOff)
    {
        AddGround(runOff, from: 0, k_runOff);
        // Floor continues far beyond the 96 units of drawn ground.
        runOff.AddFloor(Vector2.Zero, new(k_endOfWorld, 0));
    }
}
