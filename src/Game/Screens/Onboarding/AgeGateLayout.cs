using Engine;

namespace BobbleRally;

/// <summary>
/// The wheel of years is above the main button, in the place where results are shown after a race. The rest of the screen shows the vehicle and its
/// mascot, which asks the question.
/// </summary>
internal static class AgeGateLayout
{
    private static readonly AnimationController s_motion = ScreenMotion.Screen(
        null, ("Title", new(0, 140)), ("Card", new(480, 0)), ("Next", new(0, -220)), ("Privacy", new(-220, 0)));

    public static void Build(SceneObject owner)
    {
        var screen = owner.AddScreen<UIAgeGateScreen>(s_motion);
        screen.BackButtonSwitch = ScreenBase.BackButtonSwitchType.Quit;
        owner.Add<Breeze>();
        var title = Kit.Title("WELCOME_TITLE", 108, Styles.Shout).In(screen).At(Corner.Top, -114, 8, 620, 120);
        title.Align = Align.Start;
        screen.m_bubble = Bubble(screen).In(screen);
        var card = Kit.Panel("Card", Styles.Red with { Radius = 56, Border = 5, Edge = 0x7a1d1c, Drop = 10, Blur = 20 }).In(screen)
            .At(Corner.BottomRight, 42, 164, YearWheel.Width + 48, YearWheel.Height + 48);
        AddWheel(screen, card);
        screen.m_playButton = Kit.MainButton("Next", "WELCOME_NEXT", 62, sign: Sign.Play).In(screen).At(Corner.BottomRight, 24, 24, 404, 118);
        screen.m_playButton.Clicked += screen.OnPlayClicked;
        screen.m_playButton.Navigation = new Navigation(NavigationMode.None);       // accept does the same on the wheel, which needs up and down for itself
        var privacy = Kit.Button("Privacy", Styles.Glass with { Radius = 24 }, "OPTIONS_PRIVACY", 26, "shield", 38).In(screen)
            .At(Corner.BottomLeft, 30, 26, 230, 66);
        privacy.Clicked += screen.OnPrivacyClicked;
    }

    /// <summary>The speech bubble follows the mascot.</summary>
    private static Box Bubble(UIAgeGateScreen screen)
    {
        var bubble = Interface.New<Box>("Bubble").Size(440, 120);
        bubble.Pivot = new(0, 0.5f);
        bubble.Owner.Add<Pinned>().Shift = new(84, 40);
        Kit.AddPaper(bubble, Corner.Left, -11, -24);
        screen.m_question = Kit.Title("WELCOME_YEAR", 48, Styles.Dark, "Question").In(bubble).Fill();
        screen.m_question.Wraps = true;
        screen.m_question.Box.SizeDelta = new(-44, -20);
        return bubble;
    }

    private static void AddWheel(UIAgeGateScreen screen, Panel card)
    {
        screen.m_wheel = YearWheel.Build("Years", UIAgeGateScreen.Years(World.Current.Time.UtcNow.ToLocalTime().Year), UIAgeGateScreen.k_dummy).In(card)
            .At(Corner.Middle, 0, 0, YearWheel.Width, YearWheel.Height);
        var selector = screen.m_wheel.Owner.Add<UIAgeGateScreenSelector>();
        selector.m_wheel = screen.m_wheel;
        selector.m_scrollControl = screen.m_wheel.Owner.Add<BraskUIPulseScroller>();
        selector.OnAgeSelected += screen.OnAgeSelected;
        screen.FirstSelectedUIObject = selector;
    }
}
