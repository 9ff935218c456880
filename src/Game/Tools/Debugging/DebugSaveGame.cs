using Engine;

namespace BobbleRally;

/// <summary>Deletes or damages the saved game, to test what happens then.</summary>
internal sealed class DebugSaveGame : Component
{
    protected override void OnStarted() => DebugPanel.RegisterSection("Save Game", 90, Render);

    private void Render()
    {
        if (DebugGUI.Button("Reset")) Reset();
        if (DebugGUI.Button("Remove from leaderboards")) BraskBackend.Get.Execute(EventName.k_removeMeFromLeaderboards, null, null);
        if (DebugGUI.Button("Clear Leaderboards and Race Data"))
            BraskBackend.Get.Execute(EventName.k_removeMeFromLeaderboards, static _ => Game.SetLibrary.ClearPlayerLeaderboardEntries(), null);
        if (DebugGUI.Button("Cloud sync")) BraskPlayerPrefs.CloudSync();
        if (DebugGUI.Button("Test save conflict")) Game.CloudProfileManager.TestConflict();
        if (DebugGUI.Button("Test outdated version"))
            Game.ScreenManager.OpenPopup(Game.k_newVersionPopupName, new UINewVersionPopup.NewVersionPopupData("NEW_VERSION_TITLE", "UPDATE_BODY"));
    }

    // The game quits afterwards, as objects that exist already wouldn't notice that the saved game is gone.
    private void Reset()
    {
        BraskBackend.Get.Execute(EventName.k_removeMeFromLeaderboards, null, null);
        BraskPlayerPrefs.DeleteAll();
        World.Preferences.Clear();
        Game.ReplayManager.ClearReplays();
        Leaderboard.DeleteAllSaves();
        UsageCounters.ClearStats();
        World.WantsToQuit = true;
    }
}
