using Engine;

namespace BobbleRally;

/// <summary>The home screen's button for the races of the day. If it is pressed while it is locked, it tells the player what unlocks it.</summary>
public sealed class UIDailyChallengeButton : UIElement, IClickHandler
{
    private Button m_button = null!;

    private static DailyChallengeManager Daily => Game.DailyChallengeManager;

    /// <summary>What keeps the races of the day locked, or null. Also null while the service hasn't sent today's races yet.</summary>
    private static string? Reason =>
        Game.SetLibrary.TotalCompletedStages < DailyChallengeManager.k_requiredCompletedStages
            ? BraskCore.LocaliseFormat("DAILY_CHALLENGE_UNLOCK_HINT", DailyChallengeManager.k_requiredCompletedStages)
        : !Daily.IsUnlocked ? BraskCore.Localise("LOCK_LEARN")
        : Daily is { IsKnown: true, IsAvailable: false } ? BraskCore.Localise("LOCK_TOMORROW")
        : null;

    public void OnPointerClick(PointerEvent pointer)
    {
        if (BraskBackend.Get is { IsOpen: false, IsConnecting: false }) Game.ShowNoInternetPopup();
        else if (!m_button.IsInteractable && !Game.Player.IsFirstTimeUser && Reason is { } reason) Game.ShowNews("HOME_DAILY", "~" + reason, topic: "calendar");
    }

    protected override void AwakeCallback()
    {
        base.AwakeCallback();
        m_button = Owner.Require<Button>();
    }
}
