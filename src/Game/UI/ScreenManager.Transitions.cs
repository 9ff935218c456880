// Screens with an animator report by events when their transitions begin and end. The others appear and disappear at once.
using Engine;

namespace BobbleRally;

public sealed partial class ScreenManager
{
    public const string kTransitionOutTrigger = "TransitionOut";

    public const int kScreenSpaceCameraScreenSortingOrder = 0;
    public const int kScreenSpaceCameraParentSortingOrder = 5;
    public const int kScreenSpaceCameraPopupsSortingOrder = 6;

    private const int k_leavingSortingOrder = -1;

    // Seconds of real time after which a transition ends by force, in case its animation never reports the end.
    private const double k_longestTransition = 5;

    private readonly List<RouterSubscription> m_eventSubscriptions = [];
    private readonly Dictionary<ScreenBase, double> m_entering = [], m_leaving = [];
    private readonly object m_nullScreenParameter = new();

    /// <summary>False: neither pointer nor keys reach any element.</summary>
    public void EnableInputModules(bool enabled)
    {
        foreach (var component in World.FindAll<InputModule>()) component.IsEnabled = enabled;
        if (!enabled) EventSystem.Current?.Select(null);
    }

    private void ListenToScreens()
    {
        Listen(OnScreenRefreshContent, UIEventCode.Screen_RefreshContent);
        Listen(OnScreenWillTransitionIn, UIEventCode.Screen_WillTransitionIn);
        Listen(OnScreenWillTransitionOut, UIEventCode.Screen_WillTransitionOut);
        Listen(OnScreenHasTransitionedIn, UIEventCode.Screen_HasTransitionedIn);
        Listen(OnScreenHasTransitionedOut, UIEventCode.Screen_HasTransitionedOut);
    }

    private void Listen(Handler2 handler, UIEventCode code) => m_eventSubscriptions.Add(EventRouter.Global.Subscribe(handler, code));

    /// <summary>False if the screen has already been removed again by the end of this call.</summary>
    private bool TransitionScreenIn(ScreenBase screen, object? parameter, int place)
    {
        FinishExit(screen);
        screen.Owner.SetActive(false);
        m_screenStack.Remove(screen);
        m_screenStack.Insert(Math.Min(place, m_screenStack.Count), screen);
        EnableInputModules(false);
        Haste.NoteChange();
        screen.BroadcastOnWillBecomeActive();
        if (!IsShown(screen)) return false;
        screen.Owner.SetActive(true);
        SetupScreenSpaceCamera(screen);
        screen.BroadcastOnRefreshContent(parameter ?? m_nullScreenParameter);
        bool isAnimated = screen.Animator is { IsRunning: true, Controller: not null };
        if (isAnimated) m_entering[screen] = World.Time.RealNow;
        RefreshInput();
        if (isAnimated) return true;
        screen.BroadcastOnWillTransitionIn();
        screen.BroadcastOnHasTransitionedIn();
        return IsShown(screen);
    }

    private void TransitionScreenOut(ScreenBase screen)
    {
        if (!m_leaving.TryAdd(screen, World.Time.RealNow)) return;
        m_entering.Remove(screen);
        // A screen that hasn't been visible yet disappears without animation.
        bool isAnimated = !screen.IsIdle && screen.Animator is { IsRunning: true } animator && animator.HasParameter(kTransitionOutTrigger);
        if (!isAnimated) FinishExit(screen);
        else
        {
            screen.Animator!.SetTrigger(kTransitionOutTrigger);
            if (screen is PopupBase) screen.AddShield();        // a second click mustn't press its buttons
            else if (screen.TopCanvas is { } canvas) canvas.Order = k_leavingSortingOrder;
        }
    }

    /// <summary>Ends a running way out at once, so that the screen can be shown again from its beginning.</summary>
    private void FinishExit(ScreenBase screen)
    {
        if (!m_leaving.ContainsKey(screen)) return;
        if (!screen.IsTransitioningOut) screen.BroadcastOnWillTransitionOut();
        EndExit(screen);
    }

    private void EndExit(ScreenBase screen)
    {
        m_leaving.Remove(screen);
        screen.BroadcastOnHasTransitionedOut();
        if (screen is PopupBase)
        {
            EventRouter.Global.RouteEvent(UIEventCode.Popup_Closed, screen);
            screen.Owner.Destroy();
        }
        else if (!IsShown(screen)) screen.Owner.SetActive(false);
    }

    private void OnScreenRefreshContent(Enum code, object? parameter) => Top?.BroadcastOnRefreshContent(parameter ?? m_nullScreenParameter);

    private void OnScreenWillTransitionIn(Enum code, object? parameter)
    {
        if (Expect(parameter, nameof(OnScreenWillTransitionIn)) is { } screen) screen.BroadcastOnWillTransitionIn();
    }

    // If the screen has been told to leave while it was coming in, it doesn't count as having arrived.
    private void OnScreenHasTransitionedIn(Enum code, object? parameter)
    {
        var screen = Expect(parameter, nameof(OnScreenHasTransitionedIn));
        if (screen != null) m_entering.Remove(screen);
        RefreshInput();
        if (screen != null && !m_leaving.ContainsKey(screen)) screen.BroadcastOnHasTransitionedIn();
        World.Own<Housekeeping>().Ask();
    }

    private void OnScreenWillTransitionOut(Enum code, object? parameter)
    {
        if (Expect(parameter, nameof(OnScreenWillTransitionOut)) is { } screen) screen.BroadcastOnWillTransitionOut();
    }

    private void OnScreenHasTransitionedOut(Enum code, object? parameter)
    {
        if (Expect(parameter, nameof(OnScreenHasTransitionedOut)) is { } screen) EndExit(screen);
    }

    private ScreenBase? Expect(object? parameter, string handler)
    {
        if (parameter is not ScreenBase) LogError($"ScreenManager:{handler} expectet to receive a ScreenBase!");
        return parameter as ScreenBase;
    }

    /// <summary>The player can click unless a screen is coming in or the loading popup is on top, and doesn't offer to leave.</summary>
    internal void RefreshInput() => EnableInputModules(m_entering.Count == 0 && TopPopup is not UILoadingPopup { OffersToLeave: false });

    /// <summary>Cleans up: ends transitions whose animation never reports its end, and removes destroyed screens.</summary>
    private void Tidy()
    {
        if (m_screenStack.RemoveAll(static screen => !screen.IsAlive()) > 0) RefreshInput();
        if (FindStalled(m_entering) is { } entering) OnScreenHasTransitionedIn(UIEventCode.Screen_HasTransitionedIn, entering);
        if (FindStalled(m_leaving) is { } leaving) FinishExit(leaving);
    }

    private ScreenBase? FindStalled(Dictionary<ScreenBase, double> transitions)
    {
        foreach (var (screen, since) in transitions)
            if (screen.Animator is not { IsRunning: true } || World.Time.RealNow > since + k_longestTransition) return screen;
        return null;
    }

    private bool IsShown(ScreenBase screen) => m_screenStack.Contains(screen);

    // Full screens have the order 0, the parent screen lies above them, and each popup above the one before.
    private void SetupScreenSpaceCamera(ScreenBase screen)
    {
        if (screen.TopCanvas is not { } canvas) return;
        int popups = 0;
        foreach (var shown in m_screenStack)
            if (shown is PopupBase && shown != screen) popups++;
        canvas.Order = screen is PopupBase ? kScreenSpaceCameraPopupsSortingOrder + popups
            : screen.IsParentScreen ? kScreenSpaceCameraParentSortingOrder
            : kScreenSpaceCameraScreenSortingOrder;
    }
}
