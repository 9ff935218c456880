using System.Collections;
using System.Globalization;
using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>
/// Asks a new player for the year of birth, as the online services store less about children. The mascot asks, and gives everybody the same answer,
/// whatever the year. The vehicle waits at a red light until then.
/// </summary>
public sealed class UIAgeGateScreen : ScreenBase
{
    /// <summary>The text on the wheel that stands for no year.</summary>
    public const string k_dummy = "----";

    private const int k_firstYear = 1900, k_likelyAge = 18, k_grownUp = 14;
    private const double k_patience = 2.5, k_green = 1.6;

    // Additional acceleration. Without it, the first vehicle would still be visible when the next screen opens.
    private const float k_haste = 9;

    internal YearWheel m_wheel = null!;
    internal Button m_playButton = null!;
    internal Label m_question = null!;
    internal Box m_bubble = null!;

    private int m_age = -1;
    private bool m_isLeaving, m_owesAnswer;
    private Onlooker? m_toy;
    private double m_nextNudge;

    public string AgeYearString { get; private set; } = k_dummy;

    /// <summary>All years from this one back, with the dummy in between. The empty texts fill the ends of the wheel.</summary>
    public static IEnumerable<string> Years(int now)
    {
        yield return "";
        for (int year = now; year >= k_firstYear; year--)
        {
            yield return year.ToString(CultureInfo.InvariantCulture);
            if (year == now - k_likelyAge) yield return k_dummy;
        }
        yield return "";
    }

    public override void OnWillTransitionIn()
    {
        base.OnWillTransitionIn();
        m_isLeaving = false;
        Watch(isWaiting: true);
        m_bubble.Switch(false);
        Game.GameCamera?.SetMainMenuRotation();
        Game.Pause();
        EventRouter.Global.RouteEvent(UIEventCode.TopBar_Show, false);
        EventRouter.Global.RouteEvent(UIEventCode.TopBar_ShowTabButtons, UITopBar.Tab.AgeGate);
    }

    public override void OnHasTransitionedIn()
    {
        base.OnHasTransitionedIn();
        m_toy ??= Onlooker.Find();
        m_bubble.Appear();
    }

    public override void OnHasTransitionedOut()
    {
        base.OnHasTransitionedOut();
        if (m_toy.IsAlive()) m_toy.Destroy();
        m_toy = null;
        if (m_isLeaving) ComeBack();
        Watch(isWaiting: false);
    }

    /// <summary>Goes on only if the player has chosen a year.</summary>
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
        m_bubble.Vanish();
        Run(Leave());
    }

    public void OnAgeSelected() => OnPlayClicked();

    public void OnPrivacyClicked() => PrivacyPolicy.Show();

    /// <summary>There is no screen to go back to.</summary>
    public override bool OnBackButton() => false;

    public void TestInput()
    {
        AgeYearString = m_wheel.Chosen;
        m_age = int.TryParse(AgeYearString, NumberStyles.None, CultureInfo.InvariantCulture, out int year) ? Time.UtcNow.ToLocalTime().Year - year : -1;
    }

    protected override void StartCallback()
    {
        base.StartCallback();
        m_wheel.Changed += _ => m_owesAnswer = true;
        m_wheel.Choose(k_dummy);
    }

    protected override void UpdateCallback()
    {
        if (m_toy.IsAlive()) Follow(m_toy);
        if (m_owesAnswer && !m_wheel.IsTurning) Answer();
        // If the player hasn't touched the wheel yet, it moves a little to show that it can be turned.
        if (!HasTransitionedIn || m_wheel.Chosen != k_dummy || Time.RealNow < m_nextNudge) return;
        if (m_nextNudge > 0) m_wheel.Nudge();
        m_nextNudge = Time.RealNow + k_patience;
    }

    private void Follow(Onlooker toy)
    {
        toy.LooksAtWheel = m_wheel.IsTurning;
        var pin = m_bubble.Owner.Require<Pinned>();
        pin.Eye = Game.GameCamera?.Camera;
        pin.Place = toy.Head;
    }

    /// <summary>Answers when the wheel has stopped. The answer doesn't depend on the year.</summary>
    private void Answer()
    {
        m_owesAnswer = false;
        bool isAnswered = m_wheel.Chosen != k_dummy;
        Say(isAnswered ? BraskCore.LocaliseFormat("WELCOME_ANSWER", m_wheel.Chosen) : BraskCore.Localise("WELCOME_YEAR"));
        if (!isAnswered || !m_toy.IsAlive()) return;
        m_toy.Hop();
        Game.FrontEndAudio.MascotLeaps.Play();
    }

    private void Say(string text)
    {
        if (m_question.Text == text) return;
        m_question.Text = text;
        m_bubble.ScaleTo(1, 0.3f, Ease.BackOut, from: 0.86f);
    }

    /// <summary>Tells the player how to turn the wheel, with the keys of the device in use.</summary>
    private void AskAgain()
    {
        Say(ControlTexts.HowToTurn);
        if (m_toy.IsAlive()) m_toy.ShakeHead();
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

    private void Watch(bool isWaiting) => World.Find<HomeView>()?.IsWaiting = isWaiting;

    /// <summary>The light turns green, and the vehicle drives off.</summary>
    private IEnumerator Leave()
    {
        var truck = Game.Player.Truck?.TruckController;
        Wave(isGreen: true);
        truck?.RightInput = true;
        Game.FrontEndAudio.Horn.Play();
        for (double end = Time.RealNow + k_green; Time.RealNow < end;)
        {
            foreach (var body in truck?.AllRigidbodies ?? []) body.Velocity += new Vector2(k_haste * Time.Delta, 0);
            yield return null;
        }
        bool asksForNetwork = Game.DeviceSupportsFacebook && !Game.Player.IsChild;
        Game.ScreenManager.SwitchTo(asksForNetwork ? Game.k_facebookPromptScreenName : Game.k_chooseAvatarScreen);
    }

    /// <summary>Brings the vehicle back while the player is choosing a face and can't see it.</summary>
    private void ComeBack()
    {
        Wave(isGreen: false);
        Game.Level?.Reset();
    }

    private void Wave(bool isGreen)
    {
        World.Find<StartlineSection>()?.IsWavedOn = isGreen;
        World.Find<HomeView>()?.StaysBehind = isGreen;
    }
}
