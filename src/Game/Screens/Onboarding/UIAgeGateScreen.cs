using System.Collections;
using System.Globalization;
using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>
/// Asks somebody new for the year of birth: the online services know less about children. The vehicle waits at a red light until then.
/// </summary>
public sealed class UIAgeGateScreen : ScreenBase
{
    /// <summary>Stands for no year.</summary>
    public const string k_dummy = "----";

    private const int k_firstYear = 1900, k_yearBeforeDummy = 2001, k_grownUp = 14;
    private const double k_green = 1.6, k_patience = 2.5;

    // Metres a second, each second: by itself the first vehicle would still be in the picture when the next screen comes.
    private const float k_haste = 9;

    internal YearWheel m_wheel = null!;
    internal Button m_playButton = null!;
    internal Label m_question = null!;

    private int m_age = -1;
    private bool m_isLeaving;
    private double m_nextNudge;

    public string AgeYearString { get; private set; } = k_dummy;

    /// <summary>From this year back, with no year in their midst. Empty ones fill the ends.</summary>
    public static IEnumerable<string> Years(int now)
    {
        yield return "";
        for (int year = now; year >= k_firstYear; year--)
        {
            yield return year.ToString(CultureInfo.InvariantCulture);
            if (year == k_yearBeforeDummy) yield return k_dummy;
        }
        yield return "";
    }

    public override void OnWillTransitionIn()
    {
        base.OnWillTransitionIn();
        m_isLeaving = false;
        Watch(isWaiting: true);
        Game.GameCamera?.SetMainMenuRotation();
        Game.Pause();
        EventRouter.Global.RouteEvent(UIEventCode.TopBar_Show, false);
        EventRouter.Global.RouteEvent(UIEventCode.TopBar_ShowTabButtons, UITopBar.Tab.AgeGate);
    }

    public override void OnHasTransitionedOut()
    {
        base.OnHasTransitionedOut();
        if (m_isLeaving) ComeBack();
        Watch(isWaiting: false);
    }

    /// <summary>Nobody gets past without a year.</summary>
    public void OnPlayClicked()
    {
        TestInput();
        if (m_age < 0) AskAgain();
        if (m_age < 0 || m_isLeaving) return;
        m_isLeaving = true;
        Game.Player.IsChild = m_age < k_grownUp;
        Game.Manager<PrivacyConsent>().CoppaAge = m_age;
        if (!Game.Player.IsChild) OpenServices();
        BraskSupport.Get.IsForChildren = Game.Player.IsChild;
        Game.Unpause();
        EventRouter.Global.RouteEvent(GameEventCode.Onboarding_AgeTold, AgeYearString);
        Run(Leave());
    }

    public void OnAgeSelected() => OnPlayClicked();

    public void OnPrivacyClicked() => PrivacyPolicy.Show();

    /// <summary>There is nothing to go back to.</summary>
    public override bool OnBackButton() => false;

    public void TestInput()
    {
        AgeYearString = m_wheel.Chosen;
        m_age = int.TryParse(AgeYearString, NumberStyles.None, CultureInfo.InvariantCulture, out int year) ? Time.UtcNow.ToLocalTime().Year - year : -1;
    }

    protected override void StartCallback()
    {
        base.StartCallback();
        m_wheel.Changed += ShowWay;
        m_wheel.Choose(k_dummy);
    }

    // Nobody has touched the wheel yet: it shows that it can be turned.
    protected override void UpdateCallback()
    {
        if (!HasTransitionedIn || m_wheel.Chosen != k_dummy || Time.RealNow < m_nextNudge) return;
        if (m_nextNudge > 0) m_wheel.Nudge();
        m_nextNudge = Time.RealNow + k_patience;
    }

    /// <summary>Says what is missing, with the keys that the player has just tried.</summary>
    private void AskAgain()
    {
        m_question.Text = ControlTexts.HowToTurn;
        m_question.ScaleTo(1, 0.3f, Ease.BackOut, from: 1.15f);
        Game.FrontEndAudio.ButtonNegative.Play();
        m_wheel.Nudge();
        m_nextNudge = Time.RealNow + k_patience;
    }

    private static void OpenServices()
    {
        Game.SwapToNonCoppaBackend();
        PrivacyConsent.Restore();
        BraskSocial.Get.Begin();
        BraskAnalytics.Get.InitAttribution();
        BraskAnalytics.StartSession();
    }

    private void ShowWay(string year)
    {
        m_playButton.IsInteractable = year is not ("" or k_dummy);
        m_question.Text = BraskCore.Localise("WELCOME_YEAR");
    }

    private void Watch(bool isWaiting)
    {
        if (World.Find<HomeView>() is { } view) view.IsWaiting = isWaiting;
    }

    private void DriveOff()
    {
        if (World.Find<StartlineSection>() is { } start) start.IsWavedOn = true;
        if (World.Find<HomeView>() is { } view) view.StaysBehind = true;
        if (Game.Player.Truck?.TruckController is { } truck) truck.RightInput = true;
    }

    private void Hurry()
    {
        if (Game.Player.Truck?.TruckController is not { } truck) return;
        foreach (var body in truck.AllRigidbodies) body.Velocity += new Vector2(k_haste * Time.Delta, 0);
    }

    /// <summary>Unseen, while the player looks at the faces.</summary>
    private void ComeBack()
    {
        if (World.Find<StartlineSection>() is { } start) start.IsWavedOn = false;
        Game.Level?.Reset();
        if (World.Find<HomeView>() is { } view) view.StaysBehind = false;
    }

    private IEnumerator Leave()
    {
        DriveOff();
        Game.FrontEndAudio.Horn.Play();
        for (double end = Time.RealNow + k_green; Time.RealNow < end;)
        {
            Hurry();
            yield return null;
        }
        bool asksForNetwork = Game.DeviceSupportsFacebook && !Game.Player.IsChild;
        Game.ScreenManager.SwitchTo(asksForNetwork ? Game.k_facebookPromptScreenName : Game.k_chooseAvatarScreen);
    }
}
