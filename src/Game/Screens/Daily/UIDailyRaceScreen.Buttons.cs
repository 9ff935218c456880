using Engine;

namespace BobbleRally;

public sealed partial class UIDailyRaceScreen
{
    /// <summary>
    /// One of them is in the lower right corner. The first races, collects or gets hearts; the second starts the day again where that is free.
    /// </summary>
    internal Button m_continueButton = null!, m_againButton = null!;

    internal Button m_resetButton = null!, m_backButton = null!;
    internal Picture m_continueIcon = null!;

    /// <summary>The player has no lives left, but can start the day again.</summary>
    private static bool IsStuck => !Manager.HasLives && !Manager.AllChallengesComplete && !Manager.IsSupercharged;

    private static bool HasWins => Manager.RoundNumber > 0;

    /// <summary>Starts the next race, offering new lives if necessary. When all races have been won, it collects the prizes instead.</summary>
    public void OnNextRace()
    {
        if (!ScreenCollection.CanPressButton() || !CheckInternetConnection()) return;
        if (Manager.IsDayOver) Refresh(reset: false);
        else if (IsStuck) DailyChallengeManager.OfferLives(() => SetLifeCount(Manager.LifeCount, setInstantly: false));
        else if (!Manager.AllChallengesComplete) StartRace();
        else if (Manager.IsCompleted) BraskCore.LogError("[UIDailyRaceScreen] - Continue button shouldn't be showing!");
        else Collect(() => Game.ShowFailure("CONNECTION_TO_SERVER_FAILED", () => EnableButtons(true)));
    }

    public void OnResetClicked() => Game.Ask(
        new(UIConfirmationPopup.k_popupConfirmationTitleKey, "DAILY_RESET_MESSAGE", OnStartAnew) { IsRisky = HasWins, Topic = "trophy" },
        "BUTTON_RESETDAY", "BUTTON_NO");

    public void OnStartAnew()
    {
        if (!m_isSyncing) Refresh(reset: true);
    }

    public void OnBackClicked() => OnBackButton();

    /// <summary>Goes to the home screen. The state of the day is kept.</summary>
    public override bool OnBackButton()
    {
        if (m_backButton.IsInteractable) GoHome();
        return true;
    }

    public void ShowContinueButton(bool show) => m_continueButton.Owner.SetActive(show);
    public void ShowResetButton(bool show)
    {
        bool isFree = IsStuck && !HasWins;
        m_resetButton.Owner.SetActive(show && !isFree);
        m_againButton.Owner.SetActive(show && isFree);
    }

    public void EnableContinueButton(bool enable) => m_continueButton.IsInteractable = enable;
    public void EnableResetButton(bool enable) => m_resetButton.IsInteractable = m_againButton.IsInteractable = enable;
    public void EnableBackButton(bool enable) => m_backButton.IsInteractable = enable;

    private void EnableButtons(bool enable)
    {
        EnableContinueButton(enable);
        EnableResetButton(enable);
        EnableBackButton(enable);
    }

    private void UpdateButtons()
    {
        bool collects = Manager.AllChallengesComplete;
        Label(m_continueButton, collects ? "BUTTON_COLLECT" : IsStuck ? "BUTTON_HEARTS" : "BUTTON_RACE");
        Label(m_againButton, "BUTTON_RESETDAY");
        m_continueIcon.Sprite = Kit.Sprite(collects ? "gift" : IsStuck ? "heart" : "flag");
        ShowContinueButton(!Manager.IsCompleted && (Manager.HasLives || IsStuck && HasWins));
        // If nothing has been won or lost yet, there is no reason to start again.
        ShowResetButton(!Manager.AllChallengesComplete && !Manager.IsSupercharged && (HasWins || Manager.LifeCount < Manager.MaxLives));
        EnableButtons(true);
    }

    private static void Label(Button button, string text) =>
        button.Owner.Require<ButtonLook>().Caption!.Text = BraskCore.Localise(text).ToUpper(Localisation.Here.Culture);

    // If the player has no hearts left, the focus isn't on the button that sells them.
    private void SelectButton() =>
        SuggestFocus(m_continueButton.Owner.IsActive && !IsStuck ? m_continueButton : m_againButton.Owner.IsActive ? m_againButton : m_backButton);

    private void StartRace()
    {
        EnableButtons(false);
        m_stair?.Greet();
        Manager.OnStartChallengeComplete += OnStartChallengeComplete;
        Manager.StartChallenge();
    }

    private void OnStartChallengeComplete(bool success)
    {
        Manager.OnStartChallengeComplete -= OnStartChallengeComplete;
        if (!success) EnableButtons(true);
    }
}
