using Engine;

namespace BobbleRally;

/// <summary>Explains the daily race: the normal one once, and the supercharged one once a day.</summary>
public sealed class UIDailyChallengeInfoPopup : PopupBase<UIConfirmationPopup.ConfirmationPopupData>
{
    public const string k_name = "DailyVantorPopup", k_superchargedName = "SuperDailyVantorPopup";

    internal Label m_timerText = null!;

    /// <summary>Each with its vehicle. The service names them while the player reads.</summary>
    internal UIDailyChallengeRace[] m_races = [];

    private Countdown? m_countdown;

    public void OnConfirmButtonClicked() => Answer(Data?.ConfirmAction);

    public override bool OnBackButton() => Handle(OnConfirmButtonClicked);

    protected override void UpdateCallback()
    {
        (m_countdown ??= new Countdown(m_timerText)).Show(Game.DailyChallengeManager.TimeRemaining.TotalSeconds);
        UIDailyChallengeRace.Show(m_races, Game.DailyChallengeManager.ActiveChallenges);
    }
}
