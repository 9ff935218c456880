// Shows and hides all screens. On its stack lie the parent screen, one full screen and the popups above it. Whatever a screen
// does in the middle of a change, and however quickly the player changes their mind, the stack ends in that shape.
//   ScreenManager.Popups        opening and closing popups
//   ScreenManager.Transitions   ways in and out, and when the player may click
//   ScreenManager.Back          the back key
using Engine;

namespace BobbleRally;

public sealed partial class ScreenManager : Component
{
    private readonly List<ScreenBase> m_screenStack = [];
    private int m_switches;

    /// <summary>The template of the collection, which is created with the manager.</summary>
    public string ScreenCollectionName { get; set; } = "";

    /// <summary>For all texts in Japanese, Korean and Chinese. It is large, so only they read it.</summary>
    public Font? DefaultAsianFont =>
        ResourceManager.LoadResource<Font>(Localisation.Here.Settings.FontNameFor(BraskCore.GetSystemLanguageCode()));

    public ScreenCollection? ScreenCollection { get; private set; }

    /// <summary>The full screen that was switched to or pushed last.</summary>
    public ScreenBase? TopScreen { get; private set; }

    /// <summary>The one before the last switch.</summary>
    public ScreenBase? PreviousScreen { get; private set; }

    public PopupBase? TopPopup => Top as PopupBase;

    public bool IsPopupShowing => TopPopup != null;

    /// <summary>What the player acts on.</summary>
    public ScreenBase? FocusedScreen => TopPopup ?? TopScreen;

    /// <summary>The names of their classes.</summary>
    public string TopScreenName => TopScreen?.GetType().Name ?? "";
    public string TopPopupName => TopPopup?.GetType().Name ?? "";

    private ScreenBase? Top => m_screenStack.Count > 0 ? m_screenStack[^1] : null;

    public bool HasScreen(string screenName) => ScreenCollection?.HasScreen(screenName) == true;

    public bool IsOnTop(ScreenBase screen) => Top == screen;

    /// <summary>Takes the place of the full screen on top and of the popups above it.</summary>
    public void SwitchTo(string screenName, object? parameter = null)
    {
        if (Find(screenName, "switch to") is not { } screen) return;
        if (screen == TopScreen)
        {
            LogError($"[ScreenManager] - Trying to switch to screen '{screen.Owner.Name} ({screen.GetType().Name})' when the already showing!");
            return;
        }
        if (TopScreen is { IsParentScreen: false }) screen.PrevScreen = TopScreen;
        // An advert may have muted them.
        if (Game.Settings is { } settings && settings.IsSoundMuted()) settings.MuteAllSounds(false);
        SwitchScreen(screen, parameter);
    }

    /// <summary>To where the screen on top was switched to from.</summary>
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

    /// <summary>Above all others; nothing leaves.</summary>
    public void PushScreen(string screenName, object? parameter = null)
    {
        if (Find(screenName, "push") is not { } screen) return;
        screen.PrevScreen = null;
        if (TransitionScreenIn(screen, parameter, m_screenStack.Count)) TopScreen = screen;
    }

    /// <summary>The race's display makes room for an accident.</summary>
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
        SwitchScreen(screen, screen.LastParameter);
    }

    private void SwitchScreen(ScreenBase screen, object? parameter)
    {
        int number = ++m_switches;
        int place = RemoveTop();
        // A screen that leaves may itself switch elsewhere: the latest wish counts.
        if (number != m_switches) return;
        PreviousScreen = TopScreen;
        if (!TransitionScreenIn(screen, parameter, place)) return;
        TopScreen = screen;
        ToggleGameRendering(screen);
    }

    /// <summary>
    /// The full screen on top and the popups above it leave, the parent screen never does. What opens meanwhile stays above the
    /// place that is free now.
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

    /// <summary>Without the race behind it, a screen costs only itself.</summary>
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
