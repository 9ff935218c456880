/*
 * Draws the debug buttons of a race, which work through the same state and methods as play does.
 * "Finish Stage" sets the flag that WatchLine sets at the line, and CheckFinish goes on from
 * there. The two checkpoint buttons go by the track's sections, not by its checkpoints, and the
 * choice of a ghost is left with the replay manager.
 */
using Engine;

namespace BobbleRally;

public sealed partial class Level
{
    private void RenderDebugPanel()
    {
        using (DebugGUI.Row())
        {
            if (DebugGUI.Button("Swap to alternate level 1")) EventRouter.Global.RouteEvent(GameEventCode.Level_AlternateWanted);
            if (DebugGUI.Button("Next Checkpoint")) MovePlayer(1);
            if (DebugGUI.Button("Previous Checkpoint")) MovePlayer(-1);
        }
        if (DebugGUI.Button("Finish Stage")) m_playerHasFinished |= m_truckController is { HasFinished: false };
        if (DebugGUI.Button("Quit")) Quit();
        ChooseGhost(Game.ReplayManager);
    }

    /// <summary>Chooses for the next race.</summary>
    private static void ChooseGhost(ReplayManager replays)
    {
        replays.m_onlyGhosts = DebugGUI.Toggle("Only built-in ghosts", replays.m_onlyGhosts);
        if (replays.m_onlyGhosts)
            replays.m_ghostNum = (int)MathF.Round(DebugGUI.Slider("Which one", replays.m_ghostNum, 0, ReplayManager.TrackReplays.k_builtIn - 1));
    }

    // Onto the next ground or back, with room to fall. Above a ravine the run would end.
    private void MovePlayer(int moveDelta)
    {
        var ground = m_levelSections.FindAll(section => !section.Kind.IsOpen);
        if (!m_truckController.IsAlive() || ground.Count == 0) return;
        // This is -1 in front of the first ground, and a step forward then gives 0. The clamp
        // holds at both ends: with five grounds, a step on from 4 stays at 4 and drops the vehicle
        // at the beginning of that one again.
        int here = ground.FindLastIndex(section => section.m_startPos.X <= m_playerPosition);
        var next = ground[Math.Clamp(here + moveDelta, 0, ground.Count - 1)];
        float x = next.m_startPos.X + 3;
        m_truckController.ResetPosition(x, Track.HeightOn(next, x) + 2, isReplay: false);
        HoldPlayer(false);
    }
}
