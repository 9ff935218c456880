using Engine;

namespace BobbleRally;

/// <summary>Shows once what the gas, the brake and the mascot are about. The game stands still meanwhile.</summary>
public sealed class UITutorialPopup : PopupBase<UITutorialPopup.TutorialPopupData>
{
    public const string k_tutorialGasPopupName = "Tutorial_Gas", k_tutorialBrakePopupName = "Tutorial_Brake", k_tutorialMascotPopupName = "Tutorial_Mascot";

    private DeviceInUse? m_device;

    /// <summary>0 for the gas, 1 for the brake, 2 for the mascot.</summary>
    public int TutorialIndex { get; set; }

    /// <summary>Shows what the pedal does; none for the mascot.</summary>
    public TutorialScene? Scene { get; set; }

    /// <summary>Its own, unless what has just happened deserves another.</summary>
    public Label? Headline { get; set; }

    /// <summary>The action goes on with whatever the popup interrupted.</summary>
    public sealed class TutorialPopupData(string title, string body, Action? confirmAction) : PopupData(title, body)
    {
        public Action? ConfirmAction { get; } = confirmAction;
    }

    public static bool IsShown(int index) => Game.Player.HasSeenTutorial(index);

    /// <summary>Until gas and brake are known and the garage has been seen, nothing but the next race matters.</summary>
    public static bool IsPlayerNew => Game.Player is { IsFirstTimeUser: true } or { HasLearntToDrive: false };

    /// <param name="shown">0 or 1.</param>
    public static void SetShown(int index, int shown) => Game.Player.SetTutorialSeen(index, shown == 1);

    public override void OnRefreshContent(object parameter)
    {
        base.OnRefreshContent(parameter);
        Explain();
        if (Data is { Title: not "" } data) LocaliseStringToTextComponent(Headline, data.Title);
        if (Scene != null) Scene.IsInverted = Game.Settings.InvertedControls;
    }

    public override void OnWillTransitionIn()
    {
        base.OnWillTransitionIn();
        Game.Pause();
    }

    // Time goes on before whatever comes next, which may want to stop it again.
    public void OnContinueButtonClicked() => Answer(() =>
    {
        Game.Unpause();
        Game.Player.SetTutorialSeen(TutorialIndex, true);
        EventRouter.Global.RouteEvent(GameEventCode.Tutorial_TipSeen, (Tip)TutorialIndex);
        Data?.ConfirmAction?.Invoke();
    });

    // It comes only once: the second press of somebody in a hurry mustn't close it before it could be seen.
    public override bool OnBackButton()
    {
        if (HasTransitionedIn) OnContinueButtonClicked();
        return true;
    }

    protected override void UpdateCallback()
    {
        if (m_device != Game.GameController?.Device) Explain();
    }

    /// <summary>With the keys of what the player has in hand just now.</summary>
    private void Explain()
    {
        m_device = Game.GameController?.Device;
        if (Data is { Body: not "" } data)
            LocaliseStringToTextComponent(BodyText, "~" + BraskCore.LocaliseFormat(data.Body, TutorialIndex == 1 ? ControlTexts.Brake : ControlTexts.Gas));
    }
}
