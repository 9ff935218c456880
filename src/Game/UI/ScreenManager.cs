// Shows and hides all screens. Its stack holds the parent screen, one full screen, and the popups above it. It gets back to this order
// even if a screen opens another one during a change, or the player clicks faster than screens can change.
//   ScreenManager.Popups        opens and closes popups
//   ScreenManager.Retreat       what disappears behind a popup
//   ScreenManager.Transitions   ways in and out, and when the player can click
//   ScreenManager.Back          the back key
using Engine;

namespace BobbleRally;

public sealed partial class ScreenManager : Component
{
    private readonly List<ScreenBase> m_screenStack = [];
    private int m_switches;

    /// <summary>The template of the collection of screens, which is created together with the manager.</summary>
    public string ScreenCollectionName { get; set; } = "";

    /// <summary>The font for Japanese, Korean and Chinese. It is large, so it is loaded only for these languages.</summary>
    public Font? DefaultAsianFont =>
        ResourceManager.LoadResource<Font>(Localisation.Here.Settings.FontNameFor(BraskCore.GetSystemLanguageCode()));

    public ScreenCollection? ScreenCollection { get; private set; }

    /// <summary>The full screen on top.</summary>
    public ScreenBase? TopScreen { get; private set; }

    /// <summary>The full screen before the last switch.</summary>
    public ScreenBase? PreviousScreen { get; private set; }

    public PopupBase? TopPopup => Top as PopupBase;

    public bool IsPopupShowing => TopPopup != null;

    /// <summary>The screen or popup that the player can use now.</summary>
    public ScreenBase? FocusedScreen => TopPopup ?? TopScreen;

    /// <summary>The name of its class.</summary>
    [ForPhones] public string TopScreenName => TopScreen?.GetType().Name ?? "";
    [ForPhones] public string TopPopupName => TopPopup?.GetType().Name ?? "";

    private ScreenBase? Top => m_screenStack.Count > 0 ? m_screenStack[^1] : null;

    public bool HasScreen(string screenName) => ScreenCollection?.HasScreen(screenName) == true;

    public bool IsOnTop(ScreenBase screen) => Top == screen;

    /// <summary>Replaces the full screen on top, and the popups above it.</summary>
    public void SwitchTo(string screenName, object? parameter = null)
    {
        if (Find(screenName, "switch to") is not { } screen) return;
        if (screen == TopScreen)
        {
            LogError($"[ScreenManager] - Trying to switch to screen '{screen.Owner.Name} ({screen.GetType().Name})' when the already showing!");
            return;
        }
        if (TopScreen is { IsParentScreen: false }) screen.PrevScreen = TopScreen;
        // An advertisement may have muted the sounds.
        if (World.Find<GameSettings>() is { } settings && settings.IsSoundMuted()) settings.MuteAllSounds(false);
        SwitchScreen(screen, parameter, isBack: false);
    }

    /// <summary>Goes back to the screen from which the player has come.</summary>
    public void SwitchBack()
    {
        if (TopScreen == null) return;
        if (TopScreen.PrevScreen is not { } previous)
        {
            LogError($"ScreenManager: Unable to switch back from screen {TopScreen.Owner.Name}");
            return;
        }
        SwitchBackTo(previous);
    }

    public void SwitchBackTo(string screenName)
    {
        if (Find(screenName, "switch back to") is { } screen) SwitchBackTo(screen);
    }

    /// <summary>Opens a screen above all others without closing any.</summary>
    public void PushScreen(string screenName, object? parameter = null)
    {
        if (Find(screenName, "push") is not { } screen) return;
        screen.PrevScreen = null;
        screen.IsBack = false;
        if (TransitionScreenIn(screen, parameter, m_screenStack.Count)) TopScreen = screen;
    }

    /// <summary>Hides the display of the race while the camera shows an accident.</summary>
    public void HideInGameHUD(bool state)
    {
        if (ScreenCollection?.FindScreen(Game.k_hudScreenName) is { } hud && hud.Owner.Children is [var first, ..] && first.Get<Canvas>() is { } canvas)
            canvas.IsEnabled = !state;
    }

    protected override void OnCreated()
    {
        ScreenCollection = Make(ScreenCollectionName)?.Get<ScreenCollection>();
        ListenToScreens();
        World.Own<Housekeeping>().IsUnwelcome = () => FocusedScreen?.Owner.Name == Game.k_hudScreenName;
    }

    protected override void OnFrame()
    {
        Tidy();
        AnswerBackButton();
    }

    protected override void OnDestroyed()
    {
        if (ScreenCollection.IsAlive()) ScreenCollection.Owner.Destroy();
        ScreenCollection = null;
        foreach (var subscription in m_eventSubscriptions) subscription.Dispose();
    }

    private void SwitchBackTo(ScreenBase screen)
    {
        if (TopScreen != null) TopScreen.PrevScreen = null;
        SwitchScreen(screen, screen.LastParameter, isBack: true);
    }

    private void SwitchScreen(ScreenBase screen, object? parameter, bool isBack)
    {
        int number = ++m_switches;
        int place = RemoveTop();
        // A screen that leaves may itself have switched to another one. The latest switch counts.
        if (number != m_switches) return;
        PreviousScreen = TopScreen;
        screen.IsBack = isBack;
        if (!TransitionScreenIn(screen, parameter, place)) return;
        TopScreen = screen;
        ToggleGameRendering(screen);
    }

    /// <summary>
    /// Removes the full screen on top, and the popups above it, but never the parent screen. Popups that open meanwhile
    /// stay above the place that has become free.
    /// </summary>
    private int RemoveTop()
    {
        int place = m_screenStack.FindLastIndex(static screen => screen is not PopupBase);
        if (place < 0 || m_screenStack[place].IsParentScreen) place++;
        var leaving = m_screenStack[place..];
        m_screenStack.RemoveRange(place, leaving.Count);
        for (int i = leaving.Count - 1; i >= 0; i--) TransitionScreenOut(leaving[i]);
        return place;
    }

    /// <summary>Pauses the race and stops drawing it while a screen covers it.</summary>
    private static void ToggleGameRendering(ScreenBase screen)
    {
        if (screen.DisableGameRendering)
        {
            Game.GameCamera?.DisableCamera();
            Game.ProjectedShadow?.DisableShadow();
            Game.Pause();
        }
        else
        {
            Game.Unpause();
            Game.GameCamera?.EnableCamera();
            if (BraskHardwareProfiles.AnyShadows()) Game.ProjectedShadow?.EnableShadow();
            else Game.ProjectedShadow?.DisableShadow();
        }
    }

    private SceneObject? Make(string templateName) => TemplateUtils.InstantiateTemplate(templateName, Owner);

    private ScreenBase? Find(string screenName, string purpose)
    {
        if (ScreenCollection == null) return null;
        var screen = ScreenCollection.FindScreen(screenName);
        if (screen == null) LogError($"ScreenManager: Unable to {purpose} screen {screenName}");
        return screen;
    }

    private void LogError(string text) => World.Log(LogKind.Error, text);
}
