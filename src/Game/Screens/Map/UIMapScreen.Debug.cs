/*
 * Adds a "Stages" section to the debug panel, where progress can be edited directly in the set
 * library. The section is registered once the screen starts and is drawn by RenderStagesDebug.
 * Edits of a stage's stars or completion go through Change, which also saves them, while
 * ShowChange brings the map and the star count up to date.
 */
namespace BobbleRally;

public sealed partial class UIMapScreen
{
    private const int k_mostStars = 3, k_costStep = 1000;

    protected override void StartCallback()
    {
        base.StartCallback();
        DebugPanel.RegisterSection("Stages", 90, RenderStagesDebug);
    }

    private void RenderStagesDebug()
    {
        if (DebugGUI.Button("Unlock all levels"))
        {
            foreach (var stage in Game.SetLibrary.Stages) stage.IsUnlocked = true;
            ShowChange();
        }
        using (DebugGUI.Row())
        {
            DebugGUI.Label("Total stars:", 100);
            int stars = Game.SetLibrary.PlayerStarCount;
            int wanted = (int)MathF.Round(DebugGUI.Slider("", stars, 0, Game.SetLibrary.TotalStarCount));
            // The slider only adds: moving it from 7 to 12 hands out 5 stars, and a lower position
            // changes nothing.
            if (wanted > stars) HandOut(wanted - stars);
        }
        foreach (var stage in Game.SetLibrary.Stages)
            if (DebugGUI.Fold(stage.Name)) RenderStageDebug(stage);
    }

    // In the order in which the stages are played.
    private void HandOut(int stars)
    {
        // Each stage is filled up before the next gets any. With 5 stars for stages that have 2, 0
        // and 0, they are given 1, 3 and 1.
        foreach (var stage in Game.SetLibrary.Stages)
        {
            if (stars == 0) break;
            if (stage.NumStars >= k_mostStars) continue;
            if (!stage.IsUnlocked)
            {
                var before = Game.SetLibrary.GetPreviousStage(stage);
                if (!before.IsCompleted) before.IsCompleted = true;      // a better result stays as it is
                stage.IsUnlocked = true;
            }
            int given = Math.Min(stars, k_mostStars - stage.NumStars);
            stage.NumStars += given;
            stars -= given;
        }
        ShowChange();
    }

    private void RenderStageDebug(StageInfo stage)
    {
        int stars = stage.NumStars, cost = stage.Data.Cost;
        if (DebugPanel.DebugIntControls("Stars", ref stars, 0, k_mostStars, 1)) Change(() => stage.NumStars = stars);
        // The upper limit leaves room for one more step, so that adding it can't overflow. Data is
        // replaced by a changed copy.
        if (DebugPanel.DebugIntControls("Cost", ref cost, 0, int.MaxValue - k_costStep, k_costStep)) stage.Data = stage.Data with { Cost = cost };
        DebugGUI.Label($"Unlocked: {stage.IsUnlocked}", 150);
        bool isCompleted = DebugGUI.Toggle($"Is Completed: {stage.IsCompleted}", stage.IsCompleted);
        if (isCompleted != stage.IsCompleted) Change(() => stage.IsCompleted = isCompleted);
    }

    private void Change(Action change)
    {
        change();
        Game.Player.SaveVehicleSets(forceCloudSync: true);
        ShowChange();
    }

    private void ShowChange()
    {
        // UpdateStagePanels pins the signs to the land, which is only laid when the screen becomes
        // active. OnRefreshContent updates the panels anyway.
        if (!IsRunning) return;
        UpdateStagePanels();
        UpdateUnlockPanels();
        EventRouter.Global.RouteEvent(UIEventCode.TopBar_UpdateStarCount);
    }
}
