namespace BobbleRally;

/// <summary>Explains the gas, the brake or the mascot to the player, each only once. The game is paused meanwhile.</summary>
public sealed class UITutorialPopup : PopupBase<UITutorialPopup.TutorialPopupData>
{
    public const string k_tutorialGasPopupName = "Tutorial_Gas", k_tutorialBrakePopupName = "Tutorial_Brake", k_tutorialMascotPopupName = "Tutorial_Mascot";

    /// <summary>0 for the gas, 1 for the brake, and 2 for the mascot.</summary>
    public int TutorialIndex { get; set; }

    /// <summary>Shows what the pedal does.</summary>
    public TutorialScene Scene { get; set; } = null!;

    /// <summary>The action continues whatever the popup has interrupted.</summary>
    public sealed class TutorialPopupData(string title, string body, Action? confirmAction) : PopupData(title, body, confirmAction);

    public static bool IsShown(int index) => Game.Player.HasSeenTutorial(index);

    /// <summary>True until the player knows gas and brake and has visited the garage. Until then, the game offers nothing but the next race.</summary>
    public static bool IsPlayerNew => Game.Player is { IsFirstTimeUser: true } or { HasLearntToDrive: false };

    /// <param name="shown">0 or 1.</param>
    [ForPhones] public static void SetShown(int index, int shown) => Game.Player.SetTutorialSeen(index, shown == 1);

    public override void OnWillTransitionIn()
    {
        base.OnWillTransitionIn();
        Game.Pause();
    }

    // The game must go on before the next action, as that may pause it again.
    public void OnContinueButtonClicked() => Answer(() =>
    {
        Game.Unpause();
        Game.Player.SetTutorialSeen(TutorialIndex, true);
        EventRouter.Global.RouteEvent(GameEventCode.Tutorial_TipSeen, (Tip)TutorialIndex);
        Data?.ConfirmAction?.Invoke();
    });

    // The popup comes only once. So a second quick click from before it was visible must not close it.
    public override bool OnBackButton()
    {
        if (HasTransitionedIn) OnContinueButtonClicked();
        return true;
    }

    /// <summary>Shows the key of the device that the player is using.</summary>
    protected override void UpdateCallback()
    {
        var (gas, brake) = ControlTexts.Keys;
        Scene.Key = TutorialIndex == 1 ? brake : gas;
    }
}
