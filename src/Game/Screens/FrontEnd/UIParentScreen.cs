using Engine;

namespace BobbleRally;

/// <summary>The screen that always stays open. It holds what the others share: the top bar, and the button for achievements.</summary>
public sealed class UIParentScreen : ScreenBase
{
    private const BraskSocial.ESocialProvider k_gameServices = BraskSocial.ESocialProvider.k_eGooglePlayGameServices;

    public override bool IsParentScreen => true;
    public override bool StaysBehindPopups => true;

    public UITopBar? TopBar { get; set; }
    public Button? AchievementsButton { get; set; }

    public static void Build(SceneObject owner)
    {
        owner.Add<Canvas>();
        owner.Add<Group>();
        var screen = owner.Add<UIParentScreen>();
        screen.EnableUIControlTransitionIn = true;
        screen.TopBar = TopBarLayout.Build().In(screen);
        screen.AchievementsButton = Kit.IconButton("Achievements", Styles.Blue, "medal", 40).In(screen).At(Corner.TopRight, 20, 76, 62, 56);
        screen.AchievementsButton.Clicked += screen.OnPGSClicked;
        screen.ShowPGSButton(false);
    }

    public override void OnWillTransitionIn()
    {
        base.OnWillTransitionIn();
        SubscribeToEvent((_, isShown) => ShowTopBar((bool)isShown!), UIEventCode.TopBar_Show);
        SubscribeToEvent((_, isShown) => ShowPGSButton((bool)isShown!), UIEventCode.ShowPGSButton);
        SubscribeToEvent(() => ShowPGSButton(false), GameEventCode.Race_Started);       // the button would only distract during a race
    }

    public void ShowTopBar(bool show) => TopBar?.Owner.SetActive(show);

    public void ShowPGSButton(bool show) =>
        AchievementsButton?.Owner.SetActive(show && !UITutorialPopup.IsPlayerNew && BraskSocial.Get.IsLoggedIn(k_gameServices));

    public void OnPGSClicked()
    {
        if (BraskSocial.Get.IsLoggedIn(k_gameServices)) BraskSocial.Get.ShowNativeAchievementsUI(BraskSocial.ESocialProvider.k_eAll);
        else if (!BraskCore.IsInternetAvailable) Game.ShowNoInternetPopup();
        else BraskSocial.Get.LogIn(k_gameServices, bSilentLogInOnly: false);
    }
}
