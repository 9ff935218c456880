using Engine;

namespace BobbleRally;

/// <summary>
/// Options for sound, window, notifications and controls. Each takes effect at once. The player's vehicle reacts to them: it dances to the music, and
/// its horn tests the volume of the sounds.
/// </summary>
public sealed class UIOptionsScreen : ScreenBase
{
    private const float k_startle = 2.2f;

    internal Slider m_musicVolumeSlider = null!, m_sfxVolumeSlider = null!;
    internal Toggle m_fullScreen = null!, m_notifications = null!, m_invertControls = null!, m_adOffers = null!, m_consent = null!;
    internal Panel m_fullScreenRow = null!, m_notificationsRow = null!, m_adOffersRow = null!, m_consentRow = null!;
    internal Box m_window = null!;
    internal Panel[] m_rows = [];
    internal Button m_privacyButton = null!, m_achievementsButton = null!, m_leaderboardButton = null!, m_friendCodeButton = null!, m_helpButton = null!;
    internal Stack m_foot = null!;
    internal Label m_connectionStatusText = null!;

    private GarageRoom? m_room;

    private static GameSettings Settings => Game.Settings;

    private static string Connection
    {
        get
        {
            string state = BraskBackend.Get is not { IsLoggedIn: true, IsConnected: true } ? Game.ExplainFailure("", "OPTIONS_SERVER_NOTCONNECTED").Title
                : ServiceMove.HasOthers ? "OPTIONS_SERVER_CONNECTED" : "OPTIONS_SERVER_ALONE";
            string place = ServiceMove.Place is { } service ? $" · {service.IdnHost}" : "";
            return $"{BraskCore.Localise(state)}{place} · v{BraskCore.GetBundleVersion()}";
        }
    }

    public override void OnWillBecomeActive()
    {
        base.OnWillBecomeActive();
        m_room = GarageRoom.Open(World);
        if (Game.Player.Truck is { } truck) m_room.Show(truck);
        Dance.Begin(m_room);
        EventRouter.Global.RouteEvent(UIEventCode.TopBar_Show, true);
        EventRouter.Global.RouteEvent(UIEventCode.TopBar_ShowTabButtons, UITopBar.Tab.Options);
    }

    public override void OnRefreshContent(object parameter)
    {
        base.OnRefreshContent(parameter);
        m_musicVolumeSlider.SetQuietly(Settings.MusicVolume);
        m_sfxVolumeSlider.SetQuietly(Settings.SfxVolume);
        m_notifications.IsOn = Settings.EnableNotifications;
        m_invertControls.IsOn = Settings.InvertedControls;
        m_adOffers.IsOn = !Settings.DisableAdOffers;
        m_consent.IsOn = PrivacyConsent.IsGiven;
        m_consentRow.Owner.SetActive(PrivacyConsent.Matters && !Game.Player.IsChild);
        m_fullScreenRow.Owner.SetActive(World.Screen.HasWindow);
        m_notificationsRow.Owner.SetActive(BraskNotifications.Get.IsSupported);
        m_adOffersRow.Owner.SetActive(Game.DeviceSupportsAdvertisements && (Game.Currency.IsPayingCustomer || Game.AdsManager.IsRewardPopupEnabledForSpenders));
        bool hasBoards = BraskSocial.Get.IsAvailable(Game.DeviceSocialProvider) && !Game.Player.IsChild;
        m_achievementsButton.Owner.SetActive(hasBoards);
        m_leaderboardButton.Owner.SetActive(hasBoards);
        m_friendCodeButton.Owner.SetActive(Game.HasFriendsPopup);
        m_helpButton.Owner.SetActive(!BraskCore.IsDeviceTV);
        m_connectionStatusText.Text = Connection;
        OptionsLayout.Fit(this);
    }

    public override void OnHasTransitionedIn()
    {
        base.OnHasTransitionedIn();
        SubscribeToEvent((_, screen) => Game.ScreenManager.SwitchTo((string)screen!), UIEventCode.TopBar_SwitchTabClicked);
    }

    public override void OnWillTransitionOut()
    {
        base.OnWillTransitionOut();
        Game.GameCamera?.EnableCamera();        // before the room disappears, or there would be a dark picture in between
        m_room?.Close();
        m_room = null;
    }

    public void OnMusicVolumeChanged(float sliderValue) => Settings.MusicVolume = m_musicVolumeSlider.Share;

    public void OnSfxVolumeChanged(float sliderValue)
    {
        Settings.SfxVolume = m_sfxVolumeSlider.Share;
        if (Game.FrontEndAudio.Horn.IsPlaying) return;
        Game.FrontEndAudio.Horn.Play();
        m_room?.Vehicle?.Kick(k_startle);
    }

    public void OnToggleFullScreenClicked(bool isOn) => World.Screen.IsFullscreen = isOn;

    // Nothing changes when the switch is only updated to the present setting.
    public void OnToggleNotificationsClicked(bool isOn)
    {
        if (isOn != Settings.EnableNotifications) Settings.ToggleNotifications();
    }

    public void OnToggleInvertControlsClicked(bool isOn)
    {
        if (isOn == Settings.InvertedControls) return;
        Settings.InvertedControls = isOn;
        EventRouter.Global.RouteEvent(GameEventCode.Options_ControlsInverted, isOn);
    }

    public void OnToggleDisableAdOffersClicked(bool isOn) => Settings.DisableAdOffers = !isOn;

    public void OnToggleConsentClicked(bool isOn)
    {
        if (isOn == PrivacyConsent.IsGiven) return;
        if (isOn) PrivacyConsent.HasGivenConsent();
        else PrivacyConsent.HasNotGivenConsent();
    }

    public void OnPrivacyClicked() => PrivacyPolicy.Show();

    public void OnHelpClicked() => Game.ScreenManager.OpenPopup(UISupportPopup.k_name);

    /// <summary>Also offline: an invitation may lead to a service that is there.</summary>
    public void OnFriendCodeClicked() => Game.ScreenManager.OpenPopup(
        Game.k_addFriendPopupScreenName, new UIAddFriendPopup.AddFriendPopupData(() => m_connectionStatusText.Text = Connection));

    public void OnShowAchievementsClicked() => AskSocial(static social => social.ShowNativeAchievementsUI(BraskSocial.ESocialProvider.k_eAll));

    public void OnShowLeaderboardsClicked() => AskSocial(static social => social.ShowNativeLeaderboardUI("", BraskSocial.ESocialProvider.k_eAll));

    /// <summary>The player may have switched to full screen with a key.</summary>
    protected override void UpdateCallback()
    {
        base.UpdateCallback();
        m_fullScreen.IsOn = World.Screen.IsFullscreen;
    }

    protected override void OnDestroyCallback()
    {
        base.OnDestroyCallback();
        m_room?.Close();
    }

    /// <summary>If the player isn't signed in, this does so first.</summary>
    private void AskSocial(Action<BraskSocial> show)
    {
        if (Game.DeviceSocialProviderReady) show(BraskSocial.Get);
        else if (!BraskCore.IsInternetAvailable) Game.ShowNoInternetPopup();
        else
        {
            World.Preferences.SetInt(Game.k_socialRefused, 0);
            BraskSocial.Get.LogIn(Game.DeviceSocialProvider, bSilentLogInOnly: false);
        }
    }
}
