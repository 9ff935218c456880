using Engine;

namespace BobbleRally;

/// <summary>On the home screen's way to the races of the day. Pressed while it is closed, it says what opens it.</summary>
public sealed class UIDailyChallengeButton : UIElement, IClickHandler
{
    private Button m_button = null!;

    private static DailyChallengeManager Daily => Game.DailyChallengeManager;

    /// <summary>None while the service hasn't told of today's races.</summary>
    private static string? Reason =>
        Game.SetLibrary.TotalCompletedStages < DailyChallengeManager.k_requiredCompletedStages
            ? BraskCore.LocaliseFormat("DAILY_CHALLENGE_UNLOCK_HINT", DailyChallengeManager.k_requiredCompletedStages)
        : !Daily.IsUnlocked ? BraskCore.Localise("LOCK_LEARN")
        : Daily is { IsKnown: true, IsAvailable: false } ? BraskCore.Localise("LOCK_TOMORROW")
        : null;

    public void OnPointerClick(PointerEvent pointer)
    {
        if (BraskBackend.Get is { IsConnected: false, IsConnecting: false }) Game.ShowNoInternetPopup();
        else if (!m_button.IsInteractable && !Game.Player.IsFirstTimeUser && Reason is { } reason) Game.ShowNews("HOME_DAILY", "~" + reason);
    }

    protected override void AwakeCallback()
    {
        base.AwakeCallback();
        m_button = Owner.Require<Button>();
    }
}
