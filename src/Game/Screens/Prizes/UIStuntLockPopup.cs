using Engine;

namespace BobbleRally;

/// <summary>Shows how long it takes until the next stunt chest can be filled, and lets the player pay for it instead.</summary>
public sealed class UIStuntLockPopup : PopupBase
{
    public const string k_name = "StuntLockPopup";

    /// <summary>The notification that announces the next chest while the game is closed.</summary>
    [ForPhones] public const string k_notificationName = "StuntNotification";
    [ForPhones] public const string k_notificationTitleKey = "STUNT_NOTIFICATION_TITLE", k_notificationBodyKey = "STUNT_NOTIFICATION_BODY";

    internal Label m_timerText = null!, m_costText = null!;

    private Countdown? m_countdown;

    private static StuntTracker Stunts => Game.Player.StuntTracker;

    public override void OnWillTransitionIn()
    {
        base.OnWillTransitionIn();
        m_countdown = new Countdown(m_timerText, LeftOf);
    }

    public void OnUnlockButtonPressed()
    {
        if (StuntUnlock.Buy()) ClosePopup();
    }

    public void OnWaitButtonClicked() => ClosePopup();

    public override bool OnBackButton() => Handle(ClosePopup);

    protected override void UpdateCallback()
    {
        m_countdown?.Show(Stunts.SecondsUntilNextStuntChest);
        m_costText.Text = Kit.Plain(Stunts.UnlockCost);
    }

    private static string LeftOf(int seconds) => seconds == 0 ? "0" : Countdown.ShortClock(seconds);
}
