/*
 * Lets one choice through at a time: Choose admits the first click on resume, quit or restart and
 * blocks the rest until m_hasChosen is cleared, which happens when a restart fails.
 * OnRefreshContent receives the callback that continues the race, and each way out ends in
 * ResumeGame, which uses that callback up and closes the popup. Resuming first waits for the
 * recorder if recording or broadcasting is enabled, then passes through DriveOn. UpdateCallback
 * polls for the pause key and for a restart that an advertisement has delayed.
 */
using Engine;

namespace BobbleRally;

// UIPauseScreen.Restart   restarts the race, which has a price in some kinds of race

/// <summary>The pause menu, where the player can go on, restart or leave, and change the volume.</summary>
public sealed partial class UIPauseScreen : PopupBase
{
    internal Slider m_musicVolumeSlider = null!, m_sfxVolumeSlider = null!;
    internal Component m_controlOption = null!, m_premiumCurrency = null!;
    internal Label m_controlText = null!, m_premiumCurrencyText = null!;
    internal readonly List<Picture> m_hearts = [];
    internal Button m_quitButton = null!, m_restartButton = null!, m_resumeButton = null!;

    /// <summary>Continues the race. Called only once.</summary>
    private Action? OnResume;

    /// <summary>Only the first choice counts, unless it leads nowhere. The buttons keep their colours while the menu leaves.</summary>
    private bool m_hasChosen;

    public override bool ShowsWorld => true;

    private static RecordingManager Recorder => Game.Player.RecordingManager;

    public override void OnRefreshContent(object parameter)
    {
        // A parameter of another type gives null, and the menu then closes without calling
        // anything.
        OnResume = parameter as Action;
        base.OnRefreshContent(parameter);
        m_musicVolumeSlider.Value = Game.Settings.MusicVolume;
        m_sfxVolumeSlider.Value = Game.Settings.SfxVolume;
        UpdateControlModeText();
        UpdatePremiumCurrencyText();
        foreach (var heart in m_hearts) heart.Owner.SetActive(Game.RaceMode.TakesHearts);
    }

    public override void OnWillTransitionIn()
    {
        base.OnWillTransitionIn();
        EventRouter.Global.RouteEvent(UIEventCode.TopBar_ShowTabButtons, UITopBar.Tab.Pause);
        SubscribeToEvent((_, change) =>
        {
            // The event names the currency that has changed, so the label is rewritten only for
            // the premium one.
            if (((Currency.CurrencyChangeEventData)change!).CurrencyName == Currency.k_premium) UpdatePremiumCurrencyText();
        }, Currency.Event.BalanceChanged);
    }

    public void OnMusicVolumeChanged(float volume) => Game.Settings.MusicVolume = volume;

    public void OnSfxVolumeChanged(float volume) => Game.Settings.SfxVolume = volume;

    public void OnResumeClicked()
    {
        if (!Choose()) return;
        // Recording is tested first and wins if both are enabled. The callbacks ignore their
        // argument, so the race goes on even if the recorder reports failure.
        if (Recorder.RecordingEnabled) Recorder.StartRecording(_ => DriveOn());
        else if (Recorder.BroadcastingEnabled) Recorder.StartBroadcast(_ => DriveOn());
        else DriveOn();
    }

    public void OnQuitClicked()
    {
        if (!Choose()) return;
        StopRecording();
        QuitGame();
    }

    public override bool OnBackButton()
    {
        // Goes through the same gate as the button, so a second press while the menu leaves does
        // nothing but still counts as handled.
        OnResumeClicked();
        return true;
    }

    // The key that has paused the race also continues it.
    protected override void UpdateCallback()
    {
        // The waiting restart comes first, and the pause key isn't read in that frame. The key
        // counts only while this menu is on top.
        if (m_restartRaceNextUpdate) RestartAfterAdvert();
        else if (HasTransitionedIn && BraskInput.UI.WasPausePressed && Game.ScreenManager.IsOnTop(this)) OnBackButton();
    }

    /// <summary>The race goes on when the player sees it as before.</summary>
    private void DriveOn()
    {
        // The right side is read before either assignment, so the view gets the callback and
        // OnResume is already null when ResumeGame runs, which then only closes the menu. Without
        // a view, ResumeGame calls it at once.
        if (Game.GameCamera?.Owner.Get<PauseView>() is { } view) (view.m_then, OnResume) = (OnResume, null);
        ResumeGame();
    }

    private void ResumeGame()
    {
        // Cleared before the call, so that a callback which leads back here can't run a second
        // time.
        var resume = OnResume;
        OnResume = null;
        resume?.Invoke();
        ClosePopup();
    }

    private void QuitGame()
    {
        // The callback must run before the level quits, as ResumeGame also closes the menu.
        // Without a level, nothing more happens.
        ResumeGame();
        Game.Level?.Quit();
    }

    private static void StopRecording()
    {
        if (Recorder.RecordingEnabled) EventRouter.Global.RouteEvent(UIEventCode.ToggleRecordButton);
        // Only a broadcast that is enabled but hasn't begun is switched off; a running one goes
        // on.
        if (Recorder is { BroadcastingEnabled: true, IsBroadcasting: false }) Recorder.BroadcastingEnabled = false;
    }

    /// <summary>
    /// The first call finds false, sets the field and returns true. Later calls stop at the first
    /// operand and return false.
    /// </summary>
    private bool Choose() => !m_hasChosen && (m_hasChosen = true);

    private void UpdatePremiumCurrencyText()
    {
        m_premiumCurrency.Owner.SetActive(Game.RaceMode.ChargesForRestart);
        m_premiumCurrencyText.Text = Kit.Number(Currency.GetBalance(Currency.k_premium));
    }

    private void UpdateControlModeText()
    {
        // The pattern also fails on null, which is why the controller can be used below without
        // another test.
        bool isConnected = Game.GameController is { IsConnected: true };
        m_controlOption.Owner.SetActive(isConnected);
        if (isConnected) m_controlText.Text = NameOf(Game.GameController!.Control);
    }

    private static string NameOf(GamepadController.ControlType control) => control switch
    {
        GamepadController.ControlType.DPAD => "Normal Mode",
        GamepadController.ControlType.SWIPE => "Swipe Mode",
        GamepadController.ControlType.ACCELEROMETER => "Accelerometer",
        _ => "Two Buttons",
    };
}
