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
    }

    // Onto the ground that begins there, with room to fall.
    private void MovePlayer(int moveDelta)
    {
        if (!m_truckController.IsAlive() || m_levelSections.Count == 0) return;
        int here = m_levelSections.FindLastIndex(section => section.m_startPos.X <= m_playerPosition);
        var start = m_levelSections[Math.Clamp(here + moveDelta, 0, m_levelSections.Count - 1)].m_startPos;
        m_truckController.ResetPosition(start.X + 3, start.Y + 2, isReplay: false);
        HoldPlayer(false);
    }
}
