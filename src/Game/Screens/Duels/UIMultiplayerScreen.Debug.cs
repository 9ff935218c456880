namespace BobbleRally;

public sealed partial class UIMultiplayerScreen
{
    protected override void StartCallback()
    {
        base.StartCallback();
        DebugPanel.RegisterSection("Challenges", 90, RenderChallengesDebug);
    }

    private void RenderChallengesDebug()
    {
        foreach (var row in m_racePanels.Where(static row => row.Owner.IsActive))
        {
            using var line = DebugGUI.Row();
            DebugGUI.Label($"{row.AliasName}:   ", 200);
            if (DebugGUI.Button("Delete", 120)) Delete(row.Info.m_challengeId);
        }
        if (DebugGUI.Button("Delete Challenges: ", 150)) Delete("");
    }
}
