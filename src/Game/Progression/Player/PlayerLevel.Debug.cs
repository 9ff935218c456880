/*
 * Draws the developers' section for level and experience, which OnStarted registers. Changes go
 * through the Level and XP setters, so they are saved and announced as in play.
 */
namespace BobbleRally;

public sealed partial class PlayerLevel
{
    private void RenderDebugPanel()
    {
        if (DebugGUI.Button("Reset")) ClearFromPrefs();
        using (DebugGUI.Row())
        {
            // Without this limit the setter would ignore level 4, but the experience would still
            // be cleared.
            if (DebugGUI.Button("-1", 100) && m_level > k_defaultLevel)
            {
                Level = m_level - 1;
                XP = 0;
            }
            DebugGUI.Label($"Level : {m_level}  (Next Level: {DefaultNextLevelXP}XP)");
            if (DebugGUI.Button("+1", 100))
            {
                Level = m_level + 1;
                XP = 0;
            }
        }
        // The smaller of 200 and 100, so 100. From 950, one step up gives a new level and 50 left
        // over.
        int step = Math.Min(DefaultWinMatchXP, DefaultLoseMatchXP);
        using (DebugGUI.Row())
        {
            if (DebugGUI.Button($"-{step}", 100) && m_level > k_defaultLevel) XP = m_XP - step;
            DebugGUI.Label($"XP: {m_XP}");
            if (DebugGUI.Button($"+{step}", 100)) XP = m_XP + step;
        }
    }
}
