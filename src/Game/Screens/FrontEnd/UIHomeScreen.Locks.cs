using Engine;

namespace BobbleRally;

// Locked buttons say what unlocks them, if the player can do something about it.
public sealed partial class UIHomeScreen
{
    /// <summary>The service hasn't answered since the start.</summary>
    private const string k_notKnownYet = "";

    /// <summary>The number of stars that are missing for the next world. Shown only when there is no other stage to go on to.</summary>
    public Tag NextWorld { get; set; } = null!;

    // A set may open before the last stages of the previous one, so locked stages in between are skipped.
    private static StageInfo? NextStage => Game.Level?.StageInfo is { } here
        ? Game.SetLibrary.Stages.SkipWhile(stage => stage != here).Skip(1).FirstOrDefault(stage => stage.IsOpen) : null;

    private void UpdateLocks()
    {
        Close(CollectionButton, Game.k_collectionScreenName, Game.Player.MayEnterGarage ? null : BraskCore.Localise("LOCK_DRIVE"));
        Close(MapButton, Game.k_mapScreenName, Game.Player.MaySeeMap ? null : FinishStages(1));
        Close(VersusButton, Game.k_multiplayerScreenName, FindVersusLock());
        Close(DailyButton, Game.k_dailyChallengeScreenName, FindDailyLock());
        var next = NextStage == null ? Game.SetLibrary.Sets.Take(Game.SetLibrary.NumberActiveSets).FirstOrDefault(set => set.IsLocked) : null;
        NextWorld.Owner.SetActive(next != null);
        if (next != null) NextWorld.Text = BraskCore.LocaliseFormat("LOCK_STARS", next.StarRequirement - Game.SetLibrary.PlayerStarCount);
    }

    private static void Close(Button button, string screen, string? reason)
    {
        var padlock = button.Owner.Require<Lock>();
        if (!Has(screen)) padlock.CloseFor(BraskCore.Localise("LOCK_SOON"));
        else if (reason == k_notKnownYet) padlock.Wait();
        else padlock.CloseFor(reason);
    }

    private static string? FindVersusLock() =>
        !Game.Player.HasUnlockedMultiplayer ? FinishStages(UIMultiplayerButton.StagesToFinish)
        : !BraskBackend.Get.IsOpen ? WhyClosed
        : null;

    private string? FindDailyLock() =>
        Game.SetLibrary.TotalCompletedStages < DailyChallengeManager.k_requiredCompletedStages ? FinishStages(DailyChallengeManager.k_requiredCompletedStages)
        : !Daily.IsUnlocked ? BraskCore.Localise("LOCK_LEARN")
        : !BraskBackend.Get.IsOpen ? WhyClosed
        : !Daily.IsAvailable ? Daily.IsKnown ? BraskCore.Localise("LOCK_TOMORROW") : k_notKnownYet
        : null;

    /// <summary>In the first seconds the connection is still being established, so nothing is reported yet.</summary>
    private static string WhyClosed => BraskBackend.Get.IsConnecting ? k_notKnownYet : BraskCore.Localise(Game.ExplainFailure("", "LOCK_OFFLINE").Title);

    private static string FinishStages(int count) => BraskCore.LocaliseFormat("LOCK_FINISH", count);
}
